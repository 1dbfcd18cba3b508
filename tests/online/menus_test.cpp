#include <gmock/gmock.h>

#include "engine/input/clipboard.h"
#include "engine/platform/platform.h"
#include "engine/scenes/template.h"
#include "engine/storage/preferences.h"
#include "engine/types/base64.h"
#include "engine/ui/controls/slider.h"
#include "framework/rules/properties/global_properties.h"
#include "online/bundles/modal_service.h"
#include "online/frontend/boot/boot_sequence.h"
#include "online/frontend/menu_manager.h"
#include "online/frontend/open_app_preregister.h"
#include "presentation/audio/sound_service.h"
#include "tests/online/front_end.h"
#include "tests/online/test_server.h"

using namespace testing;
using Vantor::GlobalProperties;

namespace {

void Autosave(FrontEnd& game) {
    game.Loader()->StartTask(game.Loader()->StartAutosave());
    game.Run(0.3);
}

}  // namespace

TEST(Title, LeadsIntoAStoryBackAndIntoItAgain) {
    TemporaryFolder data;
    {
        FrontEnd game({.Data = data.Path});
        game.Frame();
        EXPECT_FALSE(game.Find("Title/Continue"));
        game.Tap("NewStory");
        game.Tap("Sanvi");
        ASSERT_TRUE(game.RunUntil(game.IsPlaying));
        EXPECT_FALSE(game.Find("NewStory"));
        Autosave(game);
        game.Tap("GameMenu/Cog");
        game.Find<Engine::Slider>("Music/Slider")->Value(0.25f);
        game.Tap("ToTitle");
        ASSERT_TRUE(game.RunUntil([&] { return game.Loader()->CanStartLoad(); }));
        game.Tap("Title/Continue");
        ASSERT_TRUE(game.RunUntil(game.IsPlaying));
        EXPECT_EQ(GlobalProperties::Get<std::string>("ChosenCharacter", ""), "Sanvi");
        EXPECT_THAT(game.Errors(), IsEmpty());
    }
    FrontEnd game({.Data = data.Path});
    for (const char* button : {"Title/Cog", "Sheet/Chapters", "Back", "Sheet/Credits", "Back"}) game.Tap(button);
    EXPECT_FLOAT_EQ(game.Find<Engine::Slider>("Music/Slider")->Value(), 0.25f);
    EXPECT_THAT(game.Errors(), IsEmpty());
    game.Tap("Quit");
    EXPECT_TRUE(game.App.IsQuitting());
}

TEST(Chapters, TheFirstHasNoSaveAndBeginsANewStory) {
    FrontEnd game;
    for (const char* button : {"Title/Cog", "Sheet/Chapters", "FirstChapter", "Sanvi"}) game.Tap(button);
    EXPECT_TRUE(game.RunUntil(game.IsPlaying));
}

TEST(Chapters, OneThatWasReachedLeadsIntoTheStory) {
    FrontEnd game;
    ASSERT_TRUE(game.NewQuietGame());
    game.Loader()->StartTask(game.Loader()->ChapterSaving("SecondChapter"));
    Autosave(game);
    EXPECT_EQ(
        game.Play("wait 1\ntap GameMenu/Cog\ntap ToTitle\nwait 2\ntap Title/Cog\ntap Sheet/Chapters\n"
                  "tap SecondChapter\nuntil text take the place of your saved story\ntap SecondChapter/Sheet/Begin\n"
                  "until not shown SecondChapter\ntap GameMenu/Cog"),
        "");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Menus, EscapeLeadsBackTheWayThatThePlayerCame) {
    FrontEnd game;
    EXPECT_EQ(game.Play("tap Title/Cog\ntap Sheet/Chapters\ntap FirstChapter\nuntil shown ChooseChild\nkey Escape\n"
                        "until shown FirstChapter\nkey Escape\ntap Options/Sheet/Language\nkey Escape\n"
                        "until shown Options\nkey Escape\nuntil shown Title/NewStory\nkey Escape\n"
                        "expect shown Title/NewStory"),
              "");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Menus, WhoLeavesALanguageWithoutItsDownloadReadsOnInTheOneBefore) {
    FrontEnd game;
    EXPECT_EQ(game.Play("tap Title/Cog\ntap Options/Sheet/Language\ntap Content/French\ntap Content/Arabic\n"
                        "until shown Done/Download\nkey Escape\nuntil text Langue\nkey Escape\ntap Title/NewStory\n"
                        "tap Sanvi\nuntil text La camionnette"),
              "");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(MenuManager, SwitchesOneMenuAtATime) {
    TemporaryFolder content;
    content.Write("Menus.json", R"({"Objects": [{"Components": [{"$type": "MenuManager"}], "Children": [
        {"Name": "A", "Active": false, "Components": [{"$type": "CanvasGroup"},
          {"$type": "Menu", "_name": "A", "_transitionType": "FadeOverTime", "_transitionSpeed": 1}]},
        {"Name": "B", "Active": false, "Components": [{"$type": "CanvasGroup"}, {"$type": "Menu", "_name": "B"}]}]}]})");
    ShippedGame game({.Content = content.Path});
    const auto menus = Engine::Instantiate(Engine::LoadTemplate("Menus"))->GetComponent<MenuManager>();
    auto isOpen = [&](int menu) { return menus->Transform()->Child(menu)->GameObject()->Active(); };
    EXPECT_TRUE(menus->OpenMenuInstant("A"));
    EXPECT_FALSE(menus->OpenMenu("A"));
    EXPECT_FALSE(menus->CloseMenu("B"));
    EXPECT_TRUE(menus->OpenMenu("B"));
    EXPECT_FALSE(menus->OpenMenu("A"));
    game.Run(0.9);
    EXPECT_FALSE(isOpen(1));
    game.Run(0.3);
    EXPECT_TRUE(!isOpen(0) && isOpen(1));
    EXPECT_TRUE(menus->CloseMenu());
    EXPECT_FALSE(menus->CloseMenu());
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("Current menu is: A"), HasSubstr("Already changing menu"),
                                           HasSubstr("There is no current menu")));
}

TEST(ModalService, ACloseActionMayOpenTheNextUpdateScreen) {
    FrontEnd game;
    const auto modals = ModalService::Instance();
    int closed = 0;
    modals->ShowUpdateScreen(false, {[&] { modals->ShowUpdateScreen(true, {[&] { ++closed; }}); }});
    game.Tap("OptionalUpdate/Sheet/Skip");
    game.Tap("MandatoryUpdate/Sheet/Skip");
    modals->HideUpdateScreen();
    EXPECT_EQ(closed, 1);
}

TEST(ModalService, APressOnAScreenIsNotForTheTalkBelowIt) {
    FrontEnd game;
    ASSERT_EQ(game.Play("tap Title/NewStory\ntap Children/Sanvi\nuntil text and one bag.\nwait 2"), "");
    for (const std::string press : {"tap 20 700\nkey Escape", "key Return", "key Space", "tap Error/Sheet/Close"}) {
        ModalService::Instance()->ShowGenericErrorScreen("Something went wrong");
        EXPECT_EQ(game.Play("wait 1\n" + press + "\nuntil not shown Error\nwait 1\nexpect text and one bag."), "");
    }
    EXPECT_EQ(game.Play("tap GameMenu/Cog\nwait 1\nkey Tab\nkey Tab\nkey Tab\nkey Space\nuntil not shown QuitPanel_2\n"
                        "wait 1\nexpect text and one bag."),
              "");
    EXPECT_EQ(game.Play("tap 20 700\nuntil not text and one bag."), "");
}

TEST(VersionCheck, TellsOfEachNewerVersionOnceAndOfASevereOneAlways) {
    TestServer server;
    server.Publish({});
    TemporaryFolder data;
    const struct {
        const char *Product, *Remote, *Warning;
    } starts[] = {
        {"Wrenfold", R"("GameVersionAndroid": "1.2")", ""},
        {"Wrenfold", R"("GameVersionAndroid": "soon")", ""},
        {"Wrenfold BeTa", R"("GameVersionAndroid": "1.10")", ""},
        {"Wrenfold", R"("GameVersionAndroid": "1.10")", "Version 1.10 of the game is now available."},
        {"Wrenfold", R"("GameVersionAndroid": "1.10")", ""},
        {"Wrenfold",
         R"("GameVersionAndroid": "1.10", "GameUpdateMessageSevere": true, "GameUpdateMessage_English": "Now!")",
         "Version 1.10 of the game is now available.\n\nNow!"},
    };
    for (const auto& start : starts) {
        server.Folder.Write("content/Platform.json",
                            fmt::format(R"({{"ProductName": "{}", "Version": "1.2"}})", start.Product));
        server.Folder.Write("remote.json", fmt::format("{{{}}}", start.Remote));
        FrontEnd game({server.Content(), data.Path});
        auto isOver = [] { return !Engine::FindComponent<BootSequence>()->Enabled(); };
        ASSERT_TRUE(game.RunUntil([&] { return isOver() || game.Find("NewVersion"); }, 300));
        EXPECT_EQ(isOver() ? "" : game.TextOf("NewVersion/Sheet/Body"), start.Warning) << start.Remote;
        if (!isOver()) game.Tap("NewVersion/Sheet/Close");
        EXPECT_TRUE(game.RunUntil(isOver, 300));
        Engine::Preferences().Flush();
    }
}

TEST(VersionCheck, DoesNotBreakIntoAStoryThatHasBegunMeanwhile) {
    TestServer server;
    server.Publish({});
    server.Folder.Write("remote.json", R"({"GameVersionAndroid": "99.0"})");
    const std::string remote = R"({"GameVersionAndroid": "99.0"})";
    TemporaryFolder data;
    {
        std::promise<void> hold;
        server.Misbehave("settings", Late(hold.get_future().share(), Replies(200, remote)));
        FrontEnd game({server.Content(), data.Path});
        ASSERT_TRUE(game.NewGame());
        hold.set_value();
        ASSERT_TRUE(game.RunUntil([] { return !Engine::FindComponent<BootSequence>()->Enabled(); }, 300));
        EXPECT_FALSE(game.Find("NewVersion"));
    }
    EXPECT_TRUE(FrontEnd({server.Content(), data.Path}).Shows("NewVersion"));
}

TEST(ExportCode, ComesFromTheSaveAndLeavesTheRunningGameAlone) {
    TemporaryFolder content;
    content.Write("Offer.json", R"({"Objects": [{"Template": "UI/Label", "Components": [
        {"$type": "OpenAppPreregister", "PreRegisterParentObject": ".", "_exportCodeText": "."}]}]})");
    FrontEnd game({.Content = content.Path});
    ASSERT_TRUE(game.NewGame());
    auto offer = [] { return Engine::Instantiate(Engine::LoadTemplate("Offer")); };
    Autosave(game);
    EXPECT_FALSE(offer()->Active());

    GlobalProperties::Set("Day", 335, true);
    GlobalProperties::Get("SchoolWarned", true);
    GlobalProperties::Get("HasAdopedSanvi", true);
    GlobalProperties::Set("Hardened", -2, true);
    GlobalProperties::Set("Hopeful", 50.5f, true);
    GlobalProperties::Set("Open", 51.5f, true);
    GlobalProperties::Set("Authoritative", 140.0f, true);
    Autosave(game);
    GlobalProperties::Set("Hardened", 7, true);
    offer()->GetComponent<OpenAppPreregister>()->CopyCode();
    EXPECT_EQ(Engine::FromBase64(Engine::ReadClipboard()), std::string("\x02\0\x20\0"
                                                                       "\xfe\xff\xff\xff"
                                                                       "\0\0\0\0"
                                                                       "\0\0\0\0"
                                                                       "\x32\x34\x64",
                                                                       19));
    EXPECT_EQ(GlobalProperties::Get("Hardened", 0), 7);
}

TEST(OpenUrl, OpensOnlyWebAndStoreAddresses) {
    Stage stage;
    EXPECT_TRUE(Engine::OpenUrl("https://wrenfold.example/"));
    for (const char* url : {"", "file:///bin/sh", "--help", "run.desktop"}) EXPECT_FALSE(Engine::OpenUrl(url));
}
