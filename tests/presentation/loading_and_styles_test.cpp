#include <gmock/gmock.h>

#include "engine/resources/resources.h"
#include "framework/rules/properties/global_properties.h"
#include "presentation/loading/loading_panel.h"
#include "presentation/styles/styled_graphic.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// The real game with a scene of the test beside it.
class GameWithScene : public TemporaryFolder, public ShippedGame {
  public:
    GameWithScene() : ShippedGame({.Content = Path}) {}

    void Show(const std::string& objects) {
        Write("Scenes/Test.json",
              R"({"Objects": [{"Name": "Test", "Template": "UI/Canvas", "Children": [)" + objects + "]}]}");
        Engine::LoadScene("Test", Engine::LoadMode::Additive);
        Run(0.3);
    }
    template <class T>
    static Engine::Ref<T> Find() {
        return Engine::FindSceneObject("Test")->GetComponentInChildren<T>(Engine::Search::WithInactive);
    }
};

}  // namespace

TEST(LoadingService, ShowsItsProgressBetweenTheFadesOfItsView) {
    GameWithScene game;
    game.Show(R"({"Name": "Bar", "RectTransform": {}, "Components": [{"$type": "CanvasGroup"}, {"$type": "Image"},
        {"$type": "ProgressBar", "_transitionType": "Hide", "_transitionSpeed": 2},
        {"$type": "LoadingBarView"}]})");
    auto fill = game.Find<Engine::Image>();
    ASSERT_TRUE(LoadingService::Start({{"Texts", 1}, {"Pictures", 3}}, game.Find<LoadingBarView>()));
    EXPECT_FALSE(LoadingService::Start({{"Sounds", 1}}, nullptr));
    LoadingService::Complete("Texts");
    LoadingService::Complete("Texts");
    game.Run(0.5);
    EXPECT_EQ(fill->FillAmount(), 0.25f);
    LoadingService::Add("Sounds", 4);
    game.Run(11);
    EXPECT_EQ(fill->FillAmount(), 0.25f) << "it never falls";

    LoadingService::Complete("Pictures");
    LoadingService::Complete("Sounds");
    game.Run(1);
    EXPECT_EQ(fill->FillAmount(), 1);
    EXPECT_EQ(game.Find<Engine::CanvasGroup>()->Alpha(), 0);
    EXPECT_FALSE(LoadingService::Instance()->IsRunning());
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("already started"), HasSubstr("Already completed task: Texts"),
                                           HasSubstr("remaining tasks are: Pictures\nSounds")));
}

TEST(ProgressBar, FollowsTheGlobalPropertyThatItNames) {
    GameWithScene game;
    ASSERT_TRUE(game.NewQuietGame());
    game.Show(R"({"Name": "Bar", "RectTransform": {}, "Components": [{"$type": "CanvasGroup"}, {"$type": "Image"},
        {"$type": "ProgressBar", "_progressProperty": "Authoritative"}]})");
    for (float share : {0.25f, 1.f}) {
        GlobalProperties::Set("Authoritative", share, true);
        game.Frame();
        EXPECT_EQ(game.Find<Engine::Image>()->FillAmount(), share);
    }
}

TEST(LoadingBar, TakesTheColourOfItsStepAlsoFromTooFew) {
    GameWithScene game;
    game.Show(R"({"Name": "Bar", "RectTransform": {}, "Components": [{"$type": "CanvasGroup"}, {"$type": "Image"},
        {"$type": "LoadingBar", "_meterColors": [[0, 0, 0], [0.25, 0, 0], [0.5, 0, 0]], "_meterMaxImages": [
            "Pictures/Interface#bar", "Pictures/Interface#bar", "Pictures/Interface#bar", "Pictures/Interface#bar"]}]})");
    for (auto [progress, red] : {std::pair{0.f, 0.f}, {0.3f, 0.25f}, {1.5f, 0.25f}, {0.9999999f, 0.5f}, {1.f, 0.5f}}) {
        game.Find<LoadingBar>()->SetProgress(progress);
        game.Frame();
        EXPECT_EQ(game.Find<Engine::Image>()->Color().R, red) << progress;
    }
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("but got: 1.5")));
}

TEST(LoadingPanel, CountsDots) {
    GameWithScene game;
    game.Show(R"({"Name": "Wait", "RectTransform": {}, "Components": [{"$type": "CanvasGroup"},
        {"$type": "Label", "Text": "Wait"}, {"$type": "LoadingPanel", "_textUI": ":Label"}]})");
    for (int visible : {5, 6, 7, 4, 5}) {
        EXPECT_EQ(game.Find<Engine::Label>()->MaxVisibleCharacters(), visible);
        game.Run(1);
    }
}

TEST(Styles, ReachAllThatUseThemWhenTheyChange) {
    GameWithScene game;
    game.Write("Heading.json", R"({"fontSetting": {"size": 30}, "outlineSetting": {"enabled": true}})");
    game.Show(R"({"Name": "Title", "RectTransform": {},
        "Components": [{"$type": "Label"}, {"$type": "StyledText", "textStyleSetting": "Heading"}]})");
    auto title = game.Find<Engine::Label>();
    EXPECT_EQ(title->FontSize(), 30);
    EXPECT_EQ(Engine::Shadow::EffectsOn(*title->GameObject()).size(), 1u);

    Engine::LoadResource<Style::TextStyleSetting>("Heading")->shadowSetting = {.enabled = true, .distance = {3, 3}};
    Style::StyleManager::InvokeOnStyleChanged();
    Style::StyleManager::InvokeOnStyleChanged();
    const auto effects = Engine::Shadow::EffectsOn(*title->GameObject());
    ASSERT_EQ(effects.size(), 2u);
    EXPECT_EQ(effects[1].Distance.X, 3);
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}
