#include <gmock/gmock.h>

#include "presentation/panels/abstract_named_panel.h"
#include "tests/presentation/panel_stage.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::IsEmpty;
using enum UIBehaviourType;

namespace {

class Diary : public AbstractNamedPanel {
  public:
    void Set(UIBehaviourType type, float speed, bool startDisabled) {
        _transitionType = type;
        _transitionSpeed = speed;
        _startDisabled = startDisabled;
        OnEnablingCallback.Add([this] { Told.push_back("opening"); });
        OnEnabledCallback.Add([this] { Told.push_back("open"); });
        OnDisablingCallback.Add([this] { Told.push_back("closing"); });
        OnDisabledCallback.Add([this] { Told.push_back("closed"); });
    }
    bool IsShown() {
        return GameObject()->ActiveInHierarchy() && CanvasGroup()->Alpha() == 1 && CanvasGroup()->Interactable() &&
               CanvasGroup()->BlocksPointer();
    }
    bool IsHidden() {
        return CanvasGroup()->Alpha() == 0 && !(GameObject()->Active() && CanvasGroup()->BlocksPointer());
    }

    std::vector<std::string> Told;
};

class Panels : public testing::Test {
  protected:
    Engine::Ref<Diary> Add(UIBehaviourType type, float speed = 2, bool startDisabled = false) {
        return stage.AddPanel<Diary>([&](Diary& diary) { diary.Set(type, speed, startDisabled); });
    }

    PanelStage stage;
};

constexpr UIBehaviourType Fades[] = {FadeOverTime, Hide, FadeInstantBlock};

}  // namespace

TEST_F(Panels, GoAndComeWithEveryTransitionAtAnySpeed) {
    for (UIBehaviourType type : {Immediate, FadeOverTime, Hide, FadeInstantBlock})
        for (float speed : {2.f, 0.f, -1.f}) {
            SCOPED_TRACE(testing::Message() << int(type) << " at " << speed);
            auto panel = Add(type, speed);
            panel->Disable();
            stage.Run(1);
            EXPECT_TRUE(panel->IsHidden());
            EXPECT_EQ(panel->GameObject()->Active(), type == Hide || type == FadeInstantBlock);
            panel->Enable();
            panel->Enable();
            stage.Run(1);
            EXPECT_TRUE(panel->IsShown());
            EXPECT_THAT(panel->Told, ElementsAre("closing", "closed", "opening", "open"));
        }
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST_F(Panels, TurnRoundHalfWay) {
    for (UIBehaviourType type : Fades) {
        auto panel = Add(type);
        for (int turn = 0; turn < 3; ++turn) {
            panel->ToggleEnabled();
            EXPECT_NEAR(panel->CanvasGroup()->Alpha(), panel->TargetState() ? 0.3 : 0.7, 1e-4) << "from the far end";
            stage.Frame();
        }
        stage.Run(1);
        EXPECT_TRUE(panel->IsHidden());
        EXPECT_THAT(panel->Told, ElementsAre("closing", "opening", "closing", "closed"));
    }
}

TEST_F(Panels, ComeBackWhenAListenerAnswersTheirClosing) {
    for (UIBehaviourType type : {Immediate, FadeOverTime, Hide, FadeInstantBlock}) {
        auto panel = Add(type);
        panel->OnDisabledCallback.Add([panel] { panel->Enable(); });
        panel->Disable();
        stage.Run(2);
        EXPECT_TRUE(panel->IsShown() && panel->TargetState()) << int(type);
        EXPECT_THAT(panel->Told, ElementsAre("closing", "closed", "opening", "open"));
    }
}

TEST_F(Panels, TakeThePointerAsTheirKindSays) {
    for (UIBehaviourType type : Fades) {
        auto panel = Add(type);
        panel->Disable();
        EXPECT_EQ(panel->CanvasGroup()->BlocksPointer(), type != FadeOverTime);
        stage.Run(1);
        panel->Enable();
        EXPECT_EQ(panel->CanvasGroup()->BlocksPointer(), type != Hide);
        EXPECT_EQ(panel->CanvasGroup()->Interactable(), type == FadeInstantBlock);
        panel->CancelUIBehaviour();
        stage.Run(1);
        EXPECT_TRUE(panel->IsShown());
        EXPECT_EQ(panel->Told.back(), "opening");
    }
}

TEST_F(Panels, OutlastAParentThatIsSwitchedOff) {
    auto waiting = Add(FadeOverTime), dropped = Add(Immediate), halfWay = Add(Hide);
    Engine::Ref<Diary> asleep;
    waiting->DisableInstant();
    dropped->DisableInstant();
    halfWay->Disable();
    stage.Parent->Active(false);
    waiting->Enable();
    dropped->Enable();
    dropped->Disable();
    asleep = Add(FadeOverTime);
    asleep->GameObject()->Active(false);
    asleep->Enable();
    asleep->Disable();
    EXPECT_FALSE(waiting->TargetState());
    stage.Run(1);
    stage.Parent->Active(true);
    stage.Run(1);
    EXPECT_TRUE(waiting->IsShown());
    for (const auto& panel : {dropped, asleep}) EXPECT_FALSE(panel->GameObject()->Active() || panel->TargetState());
    EXPECT_THAT(halfWay->Told, ElementsAre("closing", "closed"));
}

TEST_F(Panels, KeepWhatTheyWereToldBelowAParentThatIsOff) {
    // Told to show, to hide, and to turn round.
    const std::pair<std::string, bool> cases[] = {{"-", false}, {"--", false}, {"+-", false}, {"+", true}, {"-+", true},
                                                  {"~", false}, {"~~", true},  {"+~", false}, {"-~", true}};
    for (UIBehaviourType type : {Immediate, FadeOverTime, Hide, FadeInstantBlock})
        for (bool wasEverAwake : {false, true})
            for (const auto& [requests, isShown] : cases) {
                SCOPED_TRACE(testing::Message() << int(type) << wasEverAwake << requests);
                stage.Parent->Active(wasEverAwake);
                const auto panel = Add(type);
                stage.Parent->Active(false);
                for (char request : requests)
                    request == '~' ? panel->ToggleEnabled() : request == '+' ? panel->Enable() : panel->Disable();
                stage.Parent->Active(true);
                stage.Run(1);
                EXPECT_EQ(panel->TargetState(), isShown);
                EXPECT_TRUE(isShown ? panel->IsShown() : panel->IsHidden());
            }
}

TEST_F(Panels, AtOnceMeansAtOnceInTheMiddleOfAFade) {
    for (UIBehaviourType type : Fades)
        for (bool shown : {true, false}) {
            const auto panel = Add(type);
            shown ? panel->Disable() : (panel->DisableInstant(), panel->Enable());
            stage.Frame();
            panel->Told.clear();
            shown ? panel->EnableInstant() : panel->DisableInstant();
            stage.Run(1);
            EXPECT_TRUE(shown ? panel->IsShown() : panel->IsHidden()) << int(type);
            EXPECT_EQ(panel->TargetState(), shown);
            EXPECT_THAT(panel->Told, ElementsAre(shown ? "open" : "closed"));
        }
}

TEST_F(Panels, KeepTheFirstTimeAndTheLastStateOfDelayedRequests) {
    auto panel = Add(Immediate);
    panel->SetEnabled(true, 2);
    stage.Run(1);
    panel->SetEnabled(false, 2);
    stage.Run(1.2);
    EXPECT_TRUE(panel->IsHidden());

    panel->SetEnabled(true, 1);
    stage.Run(1.2);
    EXPECT_TRUE(panel->IsShown()) << "although its object was inactive";

    panel->SetEnabled(true, 1);
    panel->Disable();
    stage.Run(2);
    EXPECT_TRUE(panel->IsHidden()) << "a transition drops the request";
}

TEST_F(Panels, StartDisabledQuietlyUnlessSomebodyWantsThem) {
    auto unwanted = Add(Hide, 2, true), wanted = Add(Hide, 2, true), wantedAtOnce = Add(Hide, 2, true);
    stage.Frame(0.05);
    for (const auto& panel : {unwanted, wanted, wantedAtOnce}) panel->CanvasGroup()->Alpha(0);
    wanted->Enable();
    wantedAtOnce->EnableInstant();
    stage.Run(1);
    EXPECT_TRUE(unwanted->IsHidden());
    EXPECT_THAT(unwanted->Told, IsEmpty());
    EXPECT_TRUE(wanted->IsShown() && wantedAtOnce->IsShown());
    EXPECT_THAT(wanted->Told, ElementsAre("opening", "open"));
}

TEST_F(Panels, SwitchAtOnceWithoutACanvasGroup) {
    auto object = Engine::SceneObject::Create("Bare");
    object->Active(false);
    auto panel = object->AddComponent<Diary>();
    panel->Set(FadeOverTime, 2, false);
    panel->Enable();
    panel->Disable();
    EXPECT_FALSE(object->Active());
    EXPECT_THAT(panel->Told, ElementsAre("opening", "open", "closing", "closed"));
    EXPECT_THAT(stage.Errors(), ElementsAre(testing::HasSubstr("Canvas group was null.")));
}
