#pragma once

#include <string>
#include <string_view>

namespace Engine {
class Component;
}

namespace Sodal {

/// A component with an identity that outlasts the run.
class ISerialisable {
  public:
    virtual ~ISerialisable() = default;
    virtual const std::string& PersistantInstanceID() const = 0;
    virtual void PersistantInstanceID(std::string id) = 0;
};

/// Persistent identifiers: a readable prefix, "_" and a GUID.
struct Serialisable {
    /// Keeps the prefix of the identifier that the object has, else names it after its owner. Stores nothing.
    static std::string NewGUID(const ISerialisable& serialisableObj, const Engine::Component& owner);
    static bool IsGUID(std::string_view text);
    static std::string GetGUIDString(std::string_view readablePrefix);
};

}  // namespace Sodal

namespace Vantor {

/// Keeps its state from one run to the next.
class IPersistant : public virtual Sodal::ISerialisable {};

}  // namespace Vantor
