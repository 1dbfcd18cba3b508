/*
 * Checks under which keys preferences are stored and how settings are read from content files and
 * cached. The preference tests write through AppSettings and look into the engine's store, or the
 * other way round, to see the full key. The asset tests compare the returned handles to tell a
 * cached answer from a fresh read. Files are written before the stage that uses them starts,
 * unless a test is about a later change.
 */
#include "framework/core/settings/app_settings.h"

#include <gmock/gmock.h>

#include "engine/resources/record_loader.h"
#include "framework/core/settings/project_settings.h"
#include "framework/core/settings/quality_setting_service.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Vantor::AppSettings;

TEST(AppSettings, KeepValuesUnderTheNameOfTheGame) {
    Stage stage;
    AppSettings::SetPlayerPref("Volume", 0.5f);
    EXPECT_EQ(Engine::Preferences().Get("Tovrik.Wrenfold.Volume", 0.0f), 0.5f);
    AppSettings::SetPlayerPref("Music", true);
    EXPECT_TRUE(AppSettings::GetPlayerPref("Music", false));
    // A stored 2 reads as false even though the default is true: a value that is present does not
    // fall back to the default.
    AppSettings::SetPlayerPref("Music", 2);
    EXPECT_FALSE(AppSettings::GetPlayerPref("Music", true));

    // Stored without the game's prefix, so just the calls with a last argument of true can see it.
    Engine::Preferences().Set("Language", "Arabic");
    EXPECT_EQ(AppSettings::GetPlayerPref<std::string>("Language", "English"), "English");
    EXPECT_EQ(AppSettings::GetPlayerPref<std::string>("Language", "English", true), "Arabic");
    EXPECT_FALSE(AppSettings::HasPlayerKey("Language"));
    AppSettings::DeletePlayerKey("Language", true);
    EXPECT_FALSE(AppSettings::HasPlayerKey("Language", true));
    EXPECT_THAT(stage.Errors(), IsEmpty());

    // A failed call returns zero and not the default it was given, here 7 and 'x', and each logs
    // one error.
    EXPECT_EQ(AppSettings::GetPlayerPref("", 7), 0);
    EXPECT_EQ(AppSettings::GetPlayerPref("Volume", 'x'), 0);
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("Preference name was null"), HasSubstr("type was: 'char'")));
}

TEST(AppSettings, TakeTheNamesFromTheContent) {
    struct Case {
        std::string Settings, Prefix;
        std::size_t Errors;
    };
    // The names come from the file; an empty object leaves both blank, so only the dot between
    // them remains; without a file the built-in names apply. The last two cases log one error for
    // each of the two names.
    for (const Case& a : {Case{R"({"CompanyName": "Ours", "AppName": "Farm"})", "Ours.Farm", 0}, Case{"{}", ".", 2},
                          Case{"", "Tovrik.Wrenfold", 2}}) {
        TemporaryFolder content;
        // An empty text stands for having no file at all, not for an empty one.
        if (!a.Settings.empty()) content.Write("AppSettings.json", a.Settings);
        Stage stage({.ContentRoots = {content.Path}});
        EXPECT_EQ(AppSettings::GetFullPrefName("Stats"), a.Prefix + ".Stats");
        EXPECT_EQ(stage.Errors().size(), a.Errors);
    }
}

TEST(SettingsAssets, AreLoadedOnce) {
    using Vantor::ProjectSettings;
    TemporaryFolder content;
    content.Write("ProjectSettings.json", R"({"SnapToGrid": true})");
    Stage stage({.ContentRoots = {content.Path}});
    Engine::AddRecordLoader<ProjectSettings>();
    auto settings = ProjectSettings::LoadOrGetCached();
    EXPECT_TRUE(settings->SnapToGrid);
    EXPECT_FALSE(settings->IsValid());
    EXPECT_EQ(Vantor::ScriptableObjectFactory::Load<ProjectSettings>(), settings);

    // The changed file goes unnoticed until the cache is cleared. After that SnapToGrid is back at
    // false.
    content.Write("ProjectSettings.json", "{}");
    EXPECT_EQ(ProjectSettings::LoadOrGetCached(), settings);
    ProjectSettings::ClearCache();
    EXPECT_FALSE(ProjectSettings::LoadOrGetCached()->SnapToGrid);

    // A missing asset gives an empty handle silently, and an error is logged only when the last
    // argument asks for it.
    EXPECT_FALSE(ProjectSettings::LoadOrGetCached("Other"));
    EXPECT_FALSE(Vantor::ScriptableObjectFactory::Load<ProjectSettings>("Other"));
    EXPECT_THAT(stage.Errors(), IsEmpty());
    EXPECT_FALSE(Vantor::ScriptableObjectFactory::Load<ProjectSettings>("Other", true));
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("'Vantor.ProjectSettings' does not exist locally at 'Other'")));
}

TEST(SettingsAssets, AreMadeWhereThereAreNone) {
    using Vantor::ProjectSettings;
    Stage stage;
    Engine::AddRecordLoader<ProjectSettings>();
    const auto settings = Vantor::ScriptableObjectFactory::LoadOrCreate<ProjectSettings>();
    EXPECT_TRUE(settings->Initialised());
    // What was created is cached too: there is no file here, yet loading returns the same handle.
    EXPECT_EQ(Vantor::ScriptableObjectFactory::Load<ProjectSettings>(), settings);
}
