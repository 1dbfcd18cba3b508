/*
 * Reads the window settings from a JSON file and passes a usable size on to the window when the
 * engine is created. The first request loads them and later ones get the kept copy, so a file
 * changed meanwhile has no effect on this object. Every way through loading ends with settings,
 * falling back on the defaults.
 */
#include "game/screens/visuals/adapters/game_settings_manager.h"

#include <filesystem>
#include <fstream>

#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/window.h"
#include "engine/platform/platform.h"
#include "engine/types/json.h"
#include "engine/types/text.h"
#include "framework/core/log.h"

namespace Vantor {

std::string GameSettingsManager::SettingsFolderPath() {
    return Engine::Application::Current().Settings().DataFolder.string() + "/";
}

bool GameSettingsManager::IsPlatformMobile() { return Engine::Platform::Current().IsMobile(); }

const GameSettings& GameSettingsManager::GameSettings() {
    if (!_loadedSettings) _loadedSettings = Load();
    return *_loadedSettings;
}

void GameSettingsManager::EngineCreated() {
    const auto [windowed, width, height] = GameSettings();
    Engine::Window* window = Engine::Drawing::Current().Screen().Window();
    // Full screen settings, or a width or height of zero or less, leave the window as it is.
    if (window && windowed && width > 0 && height > 0) window->Prefer({width, height});
}

GameSettings GameSettingsManager::Load() const {
    // With no data folder the path would come out as "/GameSettings.json", so the disk is left
    // alone.
    if (Engine::Application::Current().Settings().DataFolder.empty()) return DefaultGameSettings();
    std::string text;
    // Reading up to a null character takes in the whole text, line breaks included. A missing file
    // leaves the text empty and is treated like an empty one.
    std::getline(std::ifstream(SettingsFilepath()), text, '\0');
    if (text.empty()) return WriteDefaults();
    if (Engine::Trimmed(text) == "null") return DefaultGameSettings();

    std::string problem = "it holds no settings";
    try {
        const Engine::JsonDocument document(text, SettingsFilepath());
        Engine::JsonReader reader(document, Engine::UnknownMembers::Skipped);
        Vantor::GameSettings settings;
        const bool isThere = ReadEntry(reader, document.Root(), settings);
        // If the reader has no complaint but found no entry either, the problem text set at the
        // start still stands.
        if (const std::vector<std::string> mistakes = reader.Errors(); !mistakes.empty()) problem = mistakes.front();
        else if (isThere) return settings;
    } catch (const Engine::JsonError& error) {
        problem = error.what();
    }
    std::error_code ignored;
    // With the damaged file gone, the next load writes a fresh one. The error code keeps a failed
    // removal from throwing.
    std::filesystem::remove(SettingsFilepath(), ignored);
    Log::Error("Failed to load Game Settings: " + problem);
    return DefaultGameSettings();
}

GameSettings GameSettingsManager::WriteDefaults() const {
    // `std::endl` flushes, so that a failed write already shows when the stream is tested.
    if (!(std::ofstream(SettingsFilepath()) << Engine::ToJson(DefaultGameSettings(), {.Indented = true}) << std::endl))
        Log::Error("The window's size cannot be written to " + SettingsFilepath());
    return DefaultGameSettings();
}

}  // namespace Vantor
