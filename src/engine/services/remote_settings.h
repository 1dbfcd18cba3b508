#pragma once

#include <map>
#include <string>
#include <string_view>
#include <variant>

#include "engine/core/callback.h"

namespace Engine {

/// Values by which a game that has shipped can still be told something. Until they come, each key gives its default.
class RemoteSettings {
  public:
    /// Begins with "RemoteSettings.json" of the data folder, if there is one: the stand-in for a server.
    RemoteSettings();
    static RemoteSettings& Current();

    bool Has(std::string_view key) const { return _values.contains(key); }
    std::string GetString(std::string_view key, std::string fallback = {}) const;
    bool GetBool(std::string_view key, bool fallback = false) const;
    float GetFloat(std::string_view key, float fallback = 0) const;

    /// Takes a JSON object of texts, numbers and truth values. Anything else changes nothing, which is an error.
    bool Update(std::string json);
    CallbackList<void()> Updated;

  private:
    template <class T>
    T Get(std::string_view key, T fallback) const;

    std::map<std::string, std::variant<std::string, bool, float>, std::less<>> _values;
};

}  // namespace Engine
