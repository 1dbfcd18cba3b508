#include "framework/core/app_settings.h"

#include <gmock/gmock.h>

#include "tests/stage.h"

using Vantor::AppSettings;

TEST(AppSettings, KeepValuesUnderTheNameOfTheGame) {
    Stage stage;
    AppSettings::SetPlayerPref("Volume", 0.5f);
    EXPECT_EQ(Engine::Preferences().Get("Tovrik.Wrenfold.Volume", 0.0f), 0.5f);
    AppSettings::SetPlayerPref("Music", true);
    EXPECT_TRUE(AppSettings::GetPlayerPref("Music", false));

    Engine::Preferences().Set("Language", "Arabic");
    EXPECT_EQ(AppSettings::GetPlayerPref<std::string>("Language", "English"), "English");
    EXPECT_EQ(AppSettings::GetPlayerPref<std::string>("Language", "English", true), "Arabic");
    EXPECT_FALSE(AppSettings::HasPlayerKey("Language"));
    AppSettings::DeletePlayerKey("Language", true);
    EXPECT_FALSE(AppSettings::HasPlayerKey("Language", true));
}
