#pragma once

#include <functional>
#include <string>

#include "engine/core/component.h"

namespace Engine {
struct WebCall;
}

/// Tells whether the probe page of the online settings can be reached. Without such a page it cannot.
class NetworkConnectivityChecker : public Engine::Component {
  public:
    /// Writes the answer to the log.
    void CheckConnection();
    /// Asks on another thread; the answer comes through an `EngineThread`.
    static void IsOnline(std::function<void(bool)> callback);

    template <class Type>
    static void Describe(Type& type) {
        type.Operation("CheckConnection", &NetworkConnectivityChecker::CheckConnection);
    }
};

class NetworkExtensions {
  public:
    /// In place of all its headers.
    static void changeSysTemHeader(Engine::WebCall& request, std::string name, std::string value);
};
