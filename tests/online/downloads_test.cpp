#include <gmock/gmock.h>
#include <sys/resource.h>

#include "engine/bundles/asset_bundle.h"
#include "engine/scenes/template.h"
#include "engine/ui/controls/slider.h"
#include "online/bundles/asset_bundle_download_size_fetcher.h"
#include "online/bundles/asset_bundle_service.h"
#include "online/bundles/asset_bundle_utilities.h"
#include "online/online_settings.h"
#include "presentation/localisation/localisation_service.h"
#include "tests/killed_process.h"
#include "tests/online/front_end.h"
#include "tests/online/test_server.h"

namespace {

using namespace testing;
using namespace Tovrik::Wrenfold;

const std::string Release = "/content/release_v5_mivalorbuthenqesa/";

/// The sample's Arabic, in which one text tells the versions apart.
Server::Bundle Arabic(const std::string& version, std::vector<std::string> needs = {}) {
    return {Server::Zip({{"Arabic.json", R"([{"N": "Arabic", "V": ")" + version + R"(", "Vs": []}])"}}), needs};
}

std::string ArabicVersion() {
    return Vantor::LocalisationService::HasKey("Arabic") ? Vantor::LocalisationService::GetText("Arabic") : "none";
}

class Downloads : public Test {
  protected:
    Downloads() { _server.Publish({{"arabic", Arabic("first")}}); }

    FrontEnd& Start() {
        _game.reset();
        return _game.emplace(ShippedGame::Folders{_server.Content(), _data.Path});
    }
    void DownloadArabic() {
        Start().Choose("Arabic");
        _game->Tap("Done/Download");
        ASSERT_TRUE(_game->Hides("Downloading"));
        ASSERT_EQ(ArabicVersion(), "first");
    }

    /// The manifest comes only when what this gives is dropped.
    std::promise<void> HoldManifest() {
        std::promise<void> hold;
        _server.Misbehave(Release + "/Linux", Late(hold.get_future().share(), [](auto&, httplib::Response& response) {
                              response.set_redirect("/languages/release_v5_mivalorbuthenqesa/Linux");
                          }));
        return hold;
    }

    TestServer _server;
    TemporaryFolder _data;
    std::optional<FrontEnd> _game;
};

TEST_F(Downloads, AScreenThatIsClosedWhileASizeIsAskedForLocksNoButton) {
    _server.Folder.Write("content/Arrows.json", R"({"Objects": [{"Components": [{"$type": "Button"},
        {"$type": "AssetBundleDownloadSizeFetcher", "rightButton": ".", "leftButton": "."}]}]})");
    Start();
    const auto arrows = Engine::Instantiate(Engine::LoadTemplate("Arrows"));
    const auto button = arrows->GetComponent<Engine::Button>();
    arrows->GetComponent<AssetBundleDownloadSizeFetcher>()->AddBundleSizeOnDownloadButton("arabic");
    EXPECT_FALSE(button->Interactable());
    arrows->Active(false);
    EXPECT_TRUE(button->Interactable());
}

TEST(PackedBundles, GiveArabicWithoutAnySetUp) {
    FrontEnd game;
    game.Choose("Arabic");
    EXPECT_TRUE(game.RunUntil([&] { return game.TextOf("Download/Text").find(" KB)") != std::string::npos; }));
    game.Tap("Done/Download");
    ASSERT_TRUE(game.Hides("Done/Download"));
    EXPECT_EQ(Vantor::LocalisationService::GetText("Common_Close"), "إغلاق");
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(Downloads, ComeWithTheirDependenciesAndWorkFromTheCache) {
    _server.Folder.Write("content/Platform.json", R"({"Kind": "Android"})");
    const std::string other = Server::Zip({{"Other.txt", "x"}});
    _server.Publish(
        {{"arabic", Arabic("first", {"fonts"})}, {"fonts", {other, {"base"}}}, {"base", {other, {"arabic"}}}});
    DownloadArabic();
    EXPECT_THAT(_game->Errors(), IsEmpty());
    EXPECT_EQ(AssetBundleService::Instance()->DownloadFilesMax(), 3);
    std::vector<std::string> requests = _server.TakeRequests();
    std::erase_if(requests, [](const std::string& request) { return !request.starts_with("GET " + Release); });
    const std::string get = "GET " + Release + "Android/";
    EXPECT_THAT(requests, ElementsAre(get + "Android", get + "base", get + "fonts", get + "arabic"));

    _server.Misbehave("/", Replies(500));
    Start();
    EXPECT_EQ(ArabicVersion(), "first");
    _game->Run(3);
    EXPECT_FALSE(_game->Find("MandatoryUpdate") || _game->Find("OptionalUpdate"));
}

TEST_F(Downloads, WhatShipsOfALanguageStandsInForABundleThatIsLost) {
    Start();
    const auto languages = Vantor::LocalisationService::Instance();
    for (const auto& [language, text] : {std::pair("French", "Fermer"), {"English", "Close"}}) {
        languages->SetBundle(language, std::make_shared<Engine::AssetBundle>(Arabic("").Bytes));
        languages->ChangeLanguageFull(language);
        _game->Run(1);
        EXPECT_EQ(languages->GetText("Common_Close"), text);
    }
}

TEST_F(Downloads, ShowTheirProgressAndCanBeCancelled) {
    _server.Misbehave("arabic", BreaksOff(true));
    Start().Choose("Arabic");
    _game->Tap("Done/Download");
    EXPECT_TRUE(_game->RunUntil([&] { return _game->Find<Engine::Slider>("Sheet/Bar")->Value() == 0.4f; }, 9));
    EXPECT_EQ(_game->TextOf("Counter"), "0/1");
    _game->Tap("Cancel");
    ASSERT_TRUE(_game->Hides("Downloading"));
    EXPECT_FALSE(_game->Find("NoLanguage"));
    EXPECT_EQ(ArabicVersion(), "none");
}

TEST_F(Downloads, AServerThatSaysNothingHoldsUpNeitherMenuNorGame) {
    _server.Misbehave("/", BreaksOff(true));
    FrontEnd& game = Start();
    EXPECT_EQ(game.TextOf("NewStory/Text"), "New story");
    EXPECT_TRUE(Vantor::LocalisationService::HasKey("Common_Close"));
    game.Choose("Arabic");
    game.Tap("Done/Download");
    game.Tap("Cancel");
    game.Run(0.2);
    EXPECT_FALSE(game.Find("Downloading"));
    EXPECT_TRUE(game.NewGame());
    EXPECT_FALSE(AssetBundleService::Instance()->HasInitialized());
}

TEST_F(Downloads, GoToTheFallbackWhenThePrimaryServerFailsOrCrawls) {
    for (const TestServer::Answer& answer : {Replies(404), BreaksOff(true)}) {
        std::filesystem::remove_all(_data.Path + "/Bundles");
        _server.Misbehave(Release + "/arabic", answer);
        Start();
        ASSERT_TRUE(_game->RunUntil(AssetBundleUtilities::HasFallbackUrl));
        const auto bundles = AssetBundleService::Instance();
        const Engine::TaskHandle download = bundles->StartTask(bundles->DownloadBundle("arabic", true));
        ASSERT_TRUE(_game->RunUntil([&] { return !download.Running(); }));
        EXPECT_TRUE(bundles->GetBundle("arabic"));
        EXPECT_THAT(_server.TakeRequests(), Contains(StartsWith("GET /languages/")));
    }
}

TEST_F(Downloads, TakeNoFallbackThatIsNotSecure) {
    _server.Folder.Write("remote.json", R"({"AssetBundleFallbackURL_V5": "http://127.0.0.1@elsewhere.invalid/"})");
    EXPECT_TRUE(Start().RunUntil([&] { return !_game->Errors().empty(); }));
    EXPECT_FALSE(AssetBundleUtilities::HasFallbackUrl());
}

TEST_F(Downloads, AnUpdateThatFailsSaysWhyAndLeavesTheLanguageAsItWas) {
    DownloadArabic();
    _server.Publish({{"arabic", Arabic("second")}});
    ASSERT_TRUE(Start().Shows("OptionalUpdate"));
    auto expectFailure = [&](const char* reason) {
        _game->Tap("OptionalUpdate/Sheet/Download");
        ASSERT_TRUE(_game->Shows("NoLanguage")) << reason;
        EXPECT_THAT(_game->TextOf("Reason"), HasSubstr(reason));
        _game->Tap("NoLanguage/Sheet/Close");
        EXPECT_EQ(ArabicVersion(), "first");
    };
    auto redirects = [](std::string to) {
        return [to](const httplib::Request&, httplib::Response& response) { response.set_redirect(to); };
    };
    const std::pair<TestServer::Answer, const char*> cases[] = {
        {Replies(404), "404"},
        {Replies(500), "500"},
        {Replies(200), "not what the server has announced"},
        {Replies(200, Arabic("forged").Bytes), "not what the server has announced"},
        {BreaksOff(true), "stopped answering"},
        {BreaksOff(false), "partial file"},
        {redirects("/arabic"), "redirects"},
        {redirects("file:///etc/hostname"), "Unsupported protocol"},
    };
    for (const auto& [answer, reason] : cases) {
        _server.Misbehave("arabic", answer);
        // For the silent one alone: on a busy machine the others, too, answer late.
        OnlineSettings::Current().StallSeconds = std::string_view(reason) == "stopped answering" ? 0.3f : 15;
        expectFailure(reason);
    }
    _server.Misbehave();
    AssetBundleUtilities::FALLBACK_URL("");
    std::filesystem::create_symlink("/dev/full", _data.Path + "/Bundles/arabic/coming");
    expectFailure("No space left");

    _game->Tap("OptionalUpdate/Sheet/Download");
    ASSERT_TRUE(_game->Hides("OptionalUpdate"));
    EXPECT_EQ(ArabicVersion(), "second");
    EXPECT_EQ(std::ranges::distance(std::filesystem::directory_iterator(_data.Path + "/Bundles/arabic")), 1);
}

TEST_F(Downloads, AFullDiskNeverCostsALanguage) {
    DownloadArabic();
    _server.Publish({{"arabic", Arabic("second")}});
    ASSERT_TRUE(Start().Shows("OptionalUpdate"));
    const auto leaveRoom = [](rlim_t bytes) {
        signal(SIGXFSZ, SIG_IGN);
        const rlimit room{bytes, RLIM_INFINITY};
        setrlimit(RLIMIT_FSIZE, &room);
    };
    leaveRoom(60'000);  // for the bundle, but not for a page of the preferences
    _game->Tap("OptionalUpdate/Sheet/Download");
    EXPECT_TRUE(_game->Hides("OptionalUpdate"));
    _game.reset();
    leaveRoom(RLIM_INFINITY);
    _server.Misbehave("/", Replies(500));
    Start();
    EXPECT_EQ(ArabicVersion(), "first");
}

TEST_F(Downloads, ALateManifestOffersNoUpdateInTheMiddleOfAStory) {
    DownloadArabic();
    _server.Publish({{"arabic", Arabic("second")}});
    {
        const auto hold = HoldManifest();
        ASSERT_TRUE(Start().NewGame());
    }
    ASSERT_TRUE(_game->RunUntil([] { return AssetBundleService::Instance()->IsReady(); }, 300));
    _game->Run(0.2);
    EXPECT_FALSE(_game->Find("OptionalUpdate"));
    EXPECT_TRUE(Start().Shows("OptionalUpdate"));
}

TEST_F(Downloads, ALateManifestDoesNotAskForWhatIsBeingDownloaded) {
    Start().Choose("Arabic");
    {
        const auto hold = HoldManifest();
        Start().Choose("Arabic");
        _game->Tap("Done/Download");
    }
    ASSERT_TRUE(_game->Hides("Downloading"));
    _game->Run(0.2);
    EXPECT_EQ(ArabicVersion(), "first");
    EXPECT_FALSE(_game->Find("MandatoryUpdate"));
}

TEST_F(Downloads, ALanguageWhoseDependencyDoesNotComeIsNotDownloaded) {
    _server.Publish({{"arabic", Arabic("first", {"fonts"})}, {"fonts", {Server::Zip({{"../../Font.ttf", "x"}})}}});
    Start().Choose("Arabic");
    _game->Tap("Done/Download");
    EXPECT_TRUE(_game->Shows("NoLanguage"));
    EXPECT_THAT(_game->Errors(), Contains(HasSubstr("leads out of it")));
    EXPECT_FALSE(std::filesystem::exists(_data.Path + "/Bundles"));
}

TEST(AssetBundle, RefusesWhatUnpacksToMoreThanItSaysOrToTooMuch) {
    for (const std::uint32_t said : {10u, 3'000'000'000u}) {
        std::string zip = Server::Zip({{"Big.txt", std::string(100'000, 'x')}});
        constexpr std::size_t SizeInDirectory = 24;
        std::memcpy(&zip[zip.find("PK\1\2") + SizeInDirectory], &said, sizeof said);
        EXPECT_THROW(Engine::AssetBundle{zip}, std::runtime_error) << said;
    }
}

TEST_F(Downloads, AManifestOfTheWrongShapeIsNone) {
    auto manifest = [](std::string json) { return Replies(200, Server::Zip({{"AssetBundleManifest.json", json}})); };
    const TestServer::Answer endless = [](const httplib::Request&, httplib::Response& response) {
        response.set_chunked_content_provider("text/plain", [bytes = std::string(1 << 16, 'x')](auto, auto& sink) {
            return sink.write(bytes.data(), bytes.size());
        });
    };
    const std::string hash = std::string(32, 'a');
    Start();
    const auto bundles = AssetBundleService::Instance();
    for (const TestServer::Answer& answer :
         {Replies(200), Replies(200, "<html>"), endless, manifest("[1]"), manifest(R"({"Bundles": {"ara)"),
          manifest(R"({"Bundles": {)" + std::string(2 << 20, ' ') + "}}"),
          manifest(R"({"Bundles": {"arabic": {"Hash": "../x"}}})"),
          manifest(R"({"Bundles": {"../x": {"Hash": ")" + hash + R"("}}})"),
          manifest(R"({"Bundles": {"arabic": {"Hash": ")" + hash + R"(", "Dependencies": ["../x"]}}})")}) {
        _server.Misbehave("Linux", answer);
        bundles->StartTask(bundles->Initialize());
        ASSERT_TRUE(_game->RunUntil([&] { return bundles->HasInitialized(); }, 300));
        EXPECT_FALSE(bundles->IsReady());
    }
}

TEST_F(Downloads, AfterAKillOrADamagedCacheThePlayerCanGoOn) {
    _server.Misbehave("arabic", BreaksOff(true));
    const int reached = RunAndKill(1, {}, [&](const auto& report) {
        Start().Choose("Arabic");
        _game->Tap("Done/Download");
        if (_game->RunUntil([] { return AssetBundleService::Instance()->CurrentDownloadProgress() > 0; })) report(1);
        pause();
    });
    ASSERT_EQ(reached, 1);
    _server.Misbehave();
    Start().Tap("MandatoryUpdate/Sheet/Download");
    ASSERT_TRUE(_game->Hides("MandatoryUpdate"));
    EXPECT_EQ(ArabicVersion(), "first");

    std::ofstream(std::filesystem::directory_iterator(_data.Path + "/Bundles/arabic")->path()) << "damaged";
    _server.Misbehave("/", Replies(503));
    Start().Tap("MandatoryUpdate/Sheet/Skip");
    EXPECT_EQ(_game->TextOf("NewStory/Text"), "New story");
    _game->Tap("NewStory");
}

}  // namespace
