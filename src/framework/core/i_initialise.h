/*
 * Declares contracts for setting an object up after its construction: the implementer keeps the
 * initialised flag itself, and casts each `std::any` out of a span it does not own.
 */
#pragma once

#include <any>
#include <span>

namespace Vantor {

class IInitialise {
  public:
    virtual ~IInitialise() = default;
    virtual bool Initialised() const = 0;
    virtual void Initialised(bool initialised) = 0;
    virtual void OnInitialise() = 0;
};

class IInitialiseWithArgs {
  public:
    virtual ~IInitialiseWithArgs() = default;
    virtual void Initialise(std::span<const std::any> args) = 0;
};

/// Tells whether somebody has filled it in.
class IValid {
  public:
    virtual ~IValid() = default;
    virtual bool IsValid() const = 0;
};

}  // namespace Vantor
