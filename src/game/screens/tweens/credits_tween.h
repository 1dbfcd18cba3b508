#pragma once

#include <optional>
#include <string>

#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "game/screens/tweens/abstract_tween.h"

/// A card comes and goes, a second comes and stays, and the credits roll past to their music.
class CreditsTween : public AbstractTween {
  public:
    Engine::Ref<Engine::CanvasGroup> PreCreditsCanvasGroup, ImportCodeCanvasGroup, ScrollCanvasGroup;
    float PreCreditsDelay = 1, PreCreditsFadeTime = 0.5f, PreCreditsDuration = 10;
    std::string CreditsMusic;
    float CreditsMusicDelay = 5, DelayBeforeCredits = 1, ScrollingDuration = 0;
    Engine::Ref<Engine::RectTransform> ScrollContainer, ScrollTarget;
    Engine::Ref<Engine::Label> RichTextComponent;

    void StartTween();
    void RunTween(Finished onFinished) override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = CreditsTween;
        AbstractTween::Describe(type);
        type.Field("PreCreditsCanvasGroup", &Self::PreCreditsCanvasGroup)
            .Field("PreCreditsDelay", &Self::PreCreditsDelay)
            .Field("PreCreditsFadeTime", &Self::PreCreditsFadeTime)
            .Field("PreCreditsDuration", &Self::PreCreditsDuration)
            .Field("ImportCodeCanvasGroup", &Self::ImportCodeCanvasGroup)
            .Field("CreditsMusic", &Self::CreditsMusic)
            .Field("CreditsMusicDelay", &Self::CreditsMusicDelay)
            .Field("DelayBeforeCredits", &Self::DelayBeforeCredits)
            .Field("ScrollContainer", &Self::ScrollContainer)
            .Field("ScrollCanvasGroup", &Self::ScrollCanvasGroup)
            .Field("ScrollTarget", &Self::ScrollTarget)
            .Field("RichTextComponent", &Self::RichTextComponent)
            .Field("ScrollingDuration", &Self::ScrollingDuration)
            .Operation("StartTween", &Self::StartTween);
    }

  protected:
    void PreGameReset() override;
    void StoreTweenObjectValues() override {}
    void ResetTweenObjectValues() override {}

  private:
    void Rewind();
    void PlayMusic();

    std::optional<Engine::Vector2> _scrollStart;
};
