#pragma once

#include <cstdint>
#include <string>

namespace Vantor {

/// What is told apart by a number.
class IUnique {
  public:
    virtual ~IUnique() = default;
    virtual std::int32_t GetInstanceID() const = 0;
};

class ICategory {
  public:
    virtual ~ICategory() = default;
    virtual const std::string& Category() const = 0;
};

class IPriority {
  public:
    virtual ~IPriority() = default;
    /// Larger is more urgent.
    virtual int Priority() const = 0;
};

namespace Storage {

class INamed {
  public:
    virtual ~INamed() = default;
    virtual const std::string& Name() const = 0;
    virtual void Name(std::string name) = 0;
};

/// Has a name for people to read.
class INicelyNamed {
  public:
    virtual ~INicelyNamed() = default;
    virtual const std::string& NiceName() const = 0;
    virtual void NiceName(std::string name) = 0;
};

}  // namespace Storage
}  // namespace Vantor
