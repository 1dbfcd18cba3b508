#include "framework/core/settings/app_settings.h"

#include <fmt/format.h>

#include "engine/core/application.h"
#include "engine/resources/record_loader.h"

namespace Vantor {
namespace {

struct Prefix {
    std::string Text = Read();

    static std::string Read() {
        // A world made in code has no names to miss.
        const bool hasContent = !Engine::Application::Current().Settings().ContentRoots.empty();
        Engine::AddRecordLoader<AppSettings>();
        std::shared_ptr<AppSettings> settings = hasContent ? AppSettings::LoadOrGetCached() : nullptr;
        if (settings && settings->AppName.empty() && settings->CompanyName.empty()) {
            Log::Warn(Log::LogVerbosity::INFO, "Settings",
                      "Scriptable object only contained default values and was not initialised correctly. Nulled?");
            AppSettings::ClearCache();
            settings = AppSettings::LoadOrGetCached();
        }
        Log::ErrorIf("Settings", hasContent && (!settings || settings->AppName.empty()),
                     "App name is not set! If this is not a new App, contact a developer");
        Log::ErrorIf("Settings", hasContent && (!settings || settings->CompanyName.empty()),
                     "Company name is not set! If this is not a new App, contact a developer");
        return settings ? settings->CompanyName + "." + settings->AppName
                        : fmt::format("{}.{}", AppSettings::NoCompanyName, AppSettings::NoAppName);
    }
};

}  // namespace

const std::string& AppSettings::PrefPrefix() { return Engine::RunState<Prefix>().Text; }

std::string AppSettings::GetFullPrefName(std::string_view pref) { return PrefPrefix() + "." + std::string(pref); }

bool AppSettings::IsName(std::string_view pref) {
    Log::ErrorIf("AppSettings", pref.empty(), "Preference name was null");
    return !pref.empty();
}

void AppSettings::ReportUnsupported(std::string_view key, const Engine::TypeInfo& type) {
    Log::Error("AppSettings",
               fmt::format("Could not type-cast pref '{}' type was: '{}'. Supported types are string, int and bool",
                           key, type.Name()));
}

bool AppSettings::HasPlayerKey(std::string_view pref, bool checkUnqualifiedFallback) {
    return IsName(pref) && (Engine::Preferences().Has(GetFullPrefName(pref)) ||
                            (checkUnqualifiedFallback && Engine::Preferences().Has(pref)));
}

bool AppSettings::HasUnqualifiedPlayerKey(std::string_view pref) {
    return IsName(pref) && Engine::Preferences().Has(pref);
}

void AppSettings::DeletePlayerKey(std::string_view pref, bool checkUnqualifiedFallback) {
    if (!IsName(pref)) return;
    Engine::Preferences().Delete(GetFullPrefName(pref));
    if (checkUnqualifiedFallback) Engine::Preferences().Delete(pref);
}

void AppSettings::DeleteUnqualifiedPlayerKey(std::string_view pref) {
    if (IsName(pref)) Engine::Preferences().Delete(pref);
}

void AppSettings::Reset() {
    CompanyName = NoCompanyName;
    AppName = NoAppName;
    Log::Warn("Settings",
              "You need to set the Company and App name in the 'AppSettings' assets. Or your preferences "
              "will be incorrectly saved");
}

void AppSettings::Initialise(std::span<const std::any> /*args*/) {
    Reset();
    Initialised(true);
    OnInitialise();
}

}  // namespace Vantor
