#include "game/screens/tweens/credits_tween.h"

#include "engine/core/log.h"
#include "engine/core/runtime.h"
#include "engine/motion/tweens/interface_tweens.h"
#include "engine/motion/tweens/transform_tweens.h"
#include "engine/services/store_review.h"
#include "presentation/audio/audio_manager.h"

void CreditsTween::StartTween() {
    RunTween([] { Engine::LogInformation("Tween is finished"); });
}

void CreditsTween::RunTween(Finished onFinished) {
    ForceKill();
    StartTask(Engine::RunState<Engine::StoreReview>().Prompt());
    Rewind();
    const float height = GameObject()->GetComponent<Engine::RectTransform>()->Rect().Height;
    ScrollTarget->AnchoredPosition({0, RichTextComponent->PreferredHeight() + height / 2});

    const float fade = PreCreditsFadeTime;
    StartSequence(onFinished)
        .Append(Engine::FadeTo(PreCreditsCanvasGroup, 1, fade).Delay(PreCreditsDelay))
        .Append(Engine::FadeTo(PreCreditsCanvasGroup, 0, fade).Delay(PreCreditsDuration))
        .Append(Engine::FadeTo(ImportCodeCanvasGroup, 1, fade))
        .Append(Engine::MoveTo(ScrollContainer, ScrollTarget->Position(), ScrollingDuration)
                    .Ease(Engine::Ease::Linear)
                    .Delay(DelayBeforeCredits))
        .Append(Engine::FadeTo(ScrollCanvasGroup, 0, fade).Delay(PreCreditsDelay))
        .InsertCallback(PreCreditsDelay + 2 * fade + PreCreditsDuration + DelayBeforeCredits + CreditsMusicDelay,
                        {this, &CreditsTween::PlayMusic});
}

// All sound stops now. Music that began while the scenes are unloaded would play on under the title.
void CreditsTween::PreGameReset() {
    AbstractTween::PreGameReset();
    ForceKill();
}

// The title's menu shows them more than once.
void CreditsTween::Rewind() {
    if (!_scrollStart) _scrollStart = ScrollContainer->AnchoredPosition();
    ScrollContainer->AnchoredPosition(*_scrollStart);
    ScrollCanvasGroup->Alpha(1);
    PreCreditsCanvasGroup->Alpha(0);
    ImportCodeCanvasGroup->Alpha(0);
}

void CreditsTween::PlayMusic() {
    Audio::IAudioController* audio = Audio::AudioManager::Controller();
    if (audio && !CreditsMusic.empty()) audio->PlayMusicEvent(CreditsMusic, true);
}
