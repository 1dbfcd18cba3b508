/*
 * Ties the store to the state of the run, with the application's data folder and the error log for
 * its reports.
 */
#include "engine/storage/preferences.h"

#include "engine/core/application.h"

namespace Engine {
namespace {

struct OwnPreferences {
    PreferenceStore Store{Application::Current().Settings().DataFolder.string(),
                          [](const std::string& message) { LogError(message); }};
};

}  // namespace

PreferenceStore& Preferences() { return RunState<OwnPreferences>().Store; }

}  // namespace Engine
