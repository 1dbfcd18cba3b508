#pragma once

#include <string>

#include "engine/ui/image.h"
#include "game/screens/tweens/abstract_tween.h"

/// Lets the highlight of an answer swell and shrink.
class TweenDialogue : public AbstractTween {
  public:
    void RunTween(Finished onFinished) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractTween::Describe(type);
        type.Field("backgroundSelection", &TweenDialogue::_backgroundSelection)
            .Field("duration", &TweenDialogue::_duration)
            .Field("scale", &TweenDialogue::_scale);
    }

  protected:
    void StoreTweenObjectValues() override { _startScale = _backgroundSelection->Transform()->LocalScale(); }
    void ResetTweenObjectValues() override;

  private:
    Engine::Ref<Engine::Image> _backgroundSelection;
    float _duration = 1, _scale = 1.6f;
    Engine::Vector3 _startScale;
};

/// What was baked flies to the middle, and on into the button of the inventory.
class TweenFinishBake : public AbstractTween {
  public:
    Engine::Ref<Engine::Transform> bakeTarget, animationTargetMiddle, animationTargetButton;
    /// Of each of the two ways.
    float Duration = 2;

    void RunTween(Finished onFinished) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractTween::Describe(type);
        type.Field("bakeTarget", &TweenFinishBake::bakeTarget)
            .Field("animationTargetMiddle", &TweenFinishBake::animationTargetMiddle)
            .Field("animationTargetButton", &TweenFinishBake::animationTargetButton)
            .Field("Duration", &TweenFinishBake::Duration)
            .Field("_audioEventOnStart", &TweenFinishBake::_audioEventOnStart);
    }

  protected:
    void StoreTweenObjectValues() override { _start = Placement::Of(bakeTarget); }
    void ResetTweenObjectValues() override { _start.Restore(bakeTarget); }

  private:
    std::string _audioEventOnStart = "SFX/GUI_Item_Move_To_Inventory";
    Placement _start;
};

/// A letter shrinks into where it is kept.
class TweenDocument : public AbstractTween {
  public:
    Engine::Ref<Engine::Transform> letter, target;

    void RunTween(Finished onFinished) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractTween::Describe(type);
        type.Field("letter", &TweenDocument::letter).Field("target", &TweenDocument::target);
    }

  protected:
    void StoreTweenObjectValues() override { _start = Placement::Of(letter); }
    void ResetTweenObjectValues() override { _start.Restore(letter); }

  private:
    Placement _start;
};
