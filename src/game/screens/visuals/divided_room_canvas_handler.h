#pragma once

#include <string>

#include "engine/motion/tweens/tween.h"
#include "engine/ui/canvas_group.h"
#include "framework/core/managed_behaviour.h"

namespace Vantor {
class GameProperty;
}

/// A room of double width, shown a half at a time. It sits on the element through which the room is seen; where that is
/// not higher than wide, both halves stay as the scene has them.
class DividedRoomCanvasHandler : public Vantor::ManagedBehaviour {
  public:
    enum class RoomSide { Left, Right };

    void ShowLeftCanvas() { Show(RoomSide::Left); }
    void ShowRightCanvas() { Show(RoomSide::Right); }
    /// Arriving at `_navigationReset` turns the room back to its first half.
    void OnPlaceUpdated(Vantor::GameProperty& place);
    /// The child's; none without a child.
    Engine::Ref<Engine::RectTransform> OrvilRectTransform() const;

    template <class Type>
    static void Describe(Type& type) {
        using Self = DividedRoomCanvasHandler;
        ManagedBehaviour::Describe(type);
        type.Field("_leftCanvasXPosition", &Self::_leftCanvasXPosition)
            .Field("_rightCanvasXPosition", &Self::_rightCanvasXPosition)
            .Field("IsPuppetScene", &Self::IsPuppetScene)
            .Field("_leftCanvas", &Self::_leftCanvas)
            .Field("_rightCanvas", &Self::_rightCanvas)
            .Field("_goLeftButton", &Self::_goLeftButton)
            .Field("_goRightButton", &Self::_goRightButton)
            .Field("_leftPuppetPanel", &Self::_leftPuppetPanel)
            .Field("_rightPuppetPanel", &Self::_rightPuppetPanel)
            .Field("_navigationReset", &Self::_navigationReset)
            .Field("_sceneNavigation", &Self::_sceneNavigation)
            .Field("_resetToRoomSide", &Self::_resetToRoomSide)
            .Field("OutsideArtObject", &Self::OutsideArtObject)
            .Operation("ShowLeftCanvas", &Self::ShowLeftCanvas)
            .Operation("ShowRightCanvas", &Self::ShowRightCanvas);
    }

  protected:
    void OnStart() override;
    void OnGameLoaded() override;

  private:
    void SetUp();
    void Show(RoomSide side);
    void ReparentPuppetPanel(Engine::Ref<Engine::RectTransform> panel);
    Engine::Task ResetSoon();

    float _leftCanvasXPosition = 0, _rightCanvasXPosition = 0;
    /// The child has a place in each half, and moves with the view.
    bool IsPuppetScene = false;
    Engine::Ref<Engine::CanvasGroup> _leftCanvas, _rightCanvas;
    Engine::Ref<Engine::SceneObject> _goLeftButton, _goRightButton, OutsideArtObject;
    Engine::Ref<Engine::RectTransform> _leftPuppetPanel, _rightPuppetPanel;
    std::string _navigationReset, _sceneNavigation;
    RoomSide _resetToRoomSide = RoomSide::Left;
    Engine::Sequence _fade;
};
