#pragma once

#include <concepts>
#include <string>
#include <string_view>

#include "engine/storage/preferences.h"
#include "framework/core/i_initialise.h"
#include "framework/core/settings/editable_scriptable_object.h"

namespace Vantor {

/// What the game stores between runs: each name is kept as "<company>.<application>.<name>", with the names of the
/// resource "AppSettings". With `checkUnqualifiedFallback` a name that is not there is looked for without those two.
/// Values are texts, truth values, 32-bit integers and floats.
class AppSettings : public EditableScriptableObject<AppSettings>,
                    public virtual IInitialiseWithArgs,
                    public virtual IInitialise,
                    public virtual IValid {
  public:
    static constexpr const char* NoCompanyName = "Tovrik";
    static constexpr const char* NoAppName = "Wrenfold";

    /// "Tovrik.Wrenfold"; it never changes during a run.
    static const std::string& PrefPrefix();
    static std::string GetFullPrefName(std::string_view pref);

    template <class T>
    static T GetPlayerPref(std::string_view pref, const T& defaultValue, bool checkUnqualifiedFallback = false) {
        if (!IsName(pref)) return T{};
        const std::string key = GetFullPrefName(pref);
        return Read(checkUnqualifiedFallback && !Engine::Preferences().Has(key) ? pref : key, defaultValue);
    }
    template <class T>
    static T GetUnqualifiedPlayerPref(std::string_view pref, const T& defaultValue) {
        return IsName(pref) ? Read(pref, defaultValue) : T{};
    }
    template <class T>
    static void SetPlayerPref(std::string_view pref, const T& value) {
        if (IsName(pref)) Write(GetFullPrefName(pref), value);
    }
    static bool HasPlayerKey(std::string_view pref, bool checkUnqualifiedFallback = false);
    static bool HasUnqualifiedPlayerKey(std::string_view pref);
    static void DeletePlayerKey(std::string_view pref, bool checkUnqualifiedFallback = false);
    static void DeleteUnqualifiedPlayerKey(std::string_view pref);
    /// Writes everything to the disk; false when that failed.
    static bool Save() { return Engine::Preferences().Flush(); }

    // Exactly that key.
    static std::string GetPlayerStringPref(std::string_view key, std::string_view defaultValue) {
        return Engine::Preferences().Get(key, defaultValue);
    }
    /// Only 1 is true.
    static bool GetPlayerBoolPref(std::string_view key, bool defaultValue) {
        return GetPlayerIntPref(key, defaultValue) == 1;
    }
    static std::int32_t GetPlayerIntPref(std::string_view key, std::int32_t defaultValue) {
        return Engine::Preferences().Get(key, defaultValue);
    }
    static float GetPlayerFloatPref(std::string_view key, float defaultValue) {
        return Engine::Preferences().Get(key, defaultValue);
    }
    static void SetPlayerStringPref(std::string_view key, std::string value) {
        Engine::Preferences().Set(key, std::move(value));
    }
    static void SetPlayerBoolPref(std::string_view key, bool value) { SetPlayerIntPref(key, value); }
    static void SetPlayerIntPref(std::string_view key, std::int32_t value) { Engine::Preferences().Set(key, value); }
    static void SetPlayerFloatPref(std::string_view key, float value) { Engine::Preferences().Set(key, value); }

    // The resource itself.
    std::string CompanyName, AppName;
    /// Gives it the names of a fresh one.
    void Reset();
    void Initialise(std::span<const std::any> args) override;
    bool Initialised() const override { return _initialised; }
    void Initialised(bool initialised) override { _initialised = initialised; }
    void OnInitialise() override {}
    /// Both names differ from those of a fresh one.
    bool IsValid() const override { return CompanyName != NoCompanyName && AppName != NoAppName; }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("CompanyName", &AppSettings::CompanyName).Field("AppName", &AppSettings::AppName);
    }

  private:
    /// False, and reported, for an empty name.
    static bool IsName(std::string_view pref);
    static void ReportUnsupported(std::string_view key, const Engine::TypeInfo& type);

    template <class T>
    static T Read(std::string_view key, const T& defaultValue) {
        if constexpr (std::same_as<T, std::string>) return GetPlayerStringPref(key, defaultValue);
        else if constexpr (std::same_as<T, bool>) return GetPlayerBoolPref(key, defaultValue);
        else if constexpr (std::same_as<T, std::int32_t>) return GetPlayerIntPref(key, defaultValue);
        else if constexpr (std::floating_point<T>) return GetPlayerFloatPref(key, static_cast<float>(defaultValue));
        else ReportUnsupported(key, Engine::TypeOf<T>());
        return T{};
    }
    template <class T>
    static void Write(std::string_view key, const T& value) {
        if constexpr (std::convertible_to<const T&, std::string_view>)
            SetPlayerStringPref(key, std::string(std::string_view(value)));
        else if constexpr (std::same_as<T, bool>) SetPlayerBoolPref(key, value);
        else if constexpr (std::same_as<T, std::int32_t>) SetPlayerIntPref(key, value);
        else if constexpr (std::floating_point<T>) SetPlayerFloatPref(key, static_cast<float>(value));
        else ReportUnsupported(key, Engine::TypeOf<T>());
    }

    bool _initialised = false;
};

}  // namespace Vantor
