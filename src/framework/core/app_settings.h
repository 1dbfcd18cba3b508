#pragma once

#include <concepts>
#include <string>
#include <string_view>

#include "engine/storage/preferences.h"

namespace Vantor {

/// What the game stores between runs: each name is kept as "<company>.<application>.<name>". With
/// `checkUnqualifiedFallback` a name that is not there is looked for without those two.
class AppSettings {
  public:
    static const std::string& PrefPrefix();
    static std::string GetFullPrefName(std::string_view pref);

    /// A text, a truth value, a 32-bit integer or a float.
    template <class T>
    static T GetPlayerPref(std::string_view pref, const T& defaultValue, bool checkUnqualifiedFallback = false) {
        if (!IsName(pref)) return T{};
        std::string key = GetFullPrefName(pref);
        if (checkUnqualifiedFallback && !Engine::Preferences().Has(key)) key = pref;
        if constexpr (std::same_as<T, bool>) return Engine::Preferences().Get(key, defaultValue ? 1 : 0) == 1;
        else if constexpr (std::same_as<T, double>) return Engine::Preferences().Get(key, float(defaultValue));
        else return Engine::Preferences().Get(key, defaultValue);
    }
    template <class T>
    static void SetPlayerPref(std::string_view pref, const T& value) {
        if (!IsName(pref)) return;
        std::string key = GetFullPrefName(pref);
        if constexpr (std::same_as<T, bool>) Engine::Preferences().Set(key, value ? 1 : 0);
        else if constexpr (std::same_as<T, double>) Engine::Preferences().Set(key, float(value));
        else Engine::Preferences().Set(key, value);
    }
    static bool HasPlayerKey(std::string_view pref, bool checkUnqualifiedFallback = false);
    static void DeletePlayerKey(std::string_view pref, bool checkUnqualifiedFallback = false);
    /// Writes everything to the disk; false when that failed.
    static bool Save() { return Engine::Preferences().Flush(); }

  private:
    /// False, and reported, for an empty name.
    static bool IsName(std::string_view pref);
};

}  // namespace Vantor
