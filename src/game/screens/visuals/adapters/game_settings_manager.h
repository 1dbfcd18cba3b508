#pragma once

#include <optional>
#include <string>

#include "engine/core/component.h"

namespace Vantor {

struct GameSettings {
    bool Windowed = false;
    int Width = 0, Height = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Windowed", &GameSettings::Windowed)
            .Field("Width", &GameSettings::Width)
            .Field("Height", &GameSettings::Height);
    }
};

/// Gives the window the size that "GameSettings.json" in the data folder names, as far as the desktop has room. A
/// missing file is written with the defaults; a damaged one is reported and deleted.
class GameSettingsManager : public Engine::Component {
  public:
    static std::string SettingsFolderPath();
    static std::string SettingsFilepath() { return SettingsFolderPath() + "GameSettings.json"; }
    static bool IsPlatformMobile();
    static bool UseWindowedOnPlatform() { return !IsPlatformMobile(); }
    Vantor::GameSettings DefaultGameSettings() const { return {UseWindowedOnPlatform(), DefaultWidth, DefaultHeight}; }
    const Vantor::GameSettings& GameSettings();

    int DefaultWidth = 512, DefaultHeight = 1024;

    void EngineCreated() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("DefaultWidth", &GameSettingsManager::DefaultWidth)
            .Field("DefaultHeight", &GameSettingsManager::DefaultHeight);
    }

  private:
    Vantor::GameSettings Load() const;
    Vantor::GameSettings WriteDefaults() const;

    std::optional<Vantor::GameSettings> _loadedSettings;
};

}  // namespace Vantor
