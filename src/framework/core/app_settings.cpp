/*
 * Forms the stored keys of preferences and looks them up or deletes them in the engine's store; an
 * empty name is reported and goes no further.
 */
#include "framework/core/app_settings.h"

#include "engine/core/runtime.h"
#include "framework/core/log.h"

namespace Vantor {
namespace {

struct Names {
    std::string Prefix = "Tovrik.Wrenfold";
};

}  // namespace

const std::string& AppSettings::PrefPrefix() { return Engine::RunState<Names>().Prefix; }

// A pref "Volume" gives the prefix, a dot and "Volume".
std::string AppSettings::GetFullPrefName(std::string_view pref) { return PrefPrefix() + "." + std::string(pref); }

bool AppSettings::IsName(std::string_view pref) {
    Log::ErrorIf("AppSettings", pref.empty(), "Preference name was null");
    return !pref.empty();
}

bool AppSettings::HasPlayerKey(std::string_view pref, bool checkUnqualifiedFallback) {
    return IsName(pref) && (Engine::Preferences().Has(GetFullPrefName(pref)) ||
                            (checkUnqualifiedFallback && Engine::Preferences().Has(pref)));
}

void AppSettings::DeletePlayerKey(std::string_view pref, bool checkUnqualifiedFallback) {
    if (!IsName(pref)) return;
    Engine::Preferences().Delete(GetFullPrefName(pref));
    // Deleted as well, since the fallback would otherwise bring the unqualified value back as soon
    // as the qualified one was gone.
    if (checkUnqualifiedFallback) Engine::Preferences().Delete(pref);
}

}  // namespace Vantor
