/*
 * Formats the define symbols, the platform's version and the version label.
 */
#include "port/core/build_settings_pls.h"

#include <fmt/ranges.h>

#include "engine/ui/label.h"

// The last ";" stands outside the join, so an empty list gives ";".
std::string DefineSymbolsList::DefineSymbols() const { return fmt::format("{};", fmt::join(m_list, ";")); }

std::string _PlenvoStudio::PLCoreUtils::Build::PlatformVersion::GetPlatformText() const {
    return fmt::format(".{}.{}", m_platformCode, m_platformVersion);
}

void SyncBuildVersion::EngineCreated() {
    // Without settings the label keeps the text it had.
    if (!buildSettings) return Engine::LogError("There are no build settings to take the version from", this);
    const auto& [major, medior, minor, text] = buildSettings->m_version;
    buildText->Text(fmt::format("v{}.{}.{} {}", major, medior, minor, text));
}
