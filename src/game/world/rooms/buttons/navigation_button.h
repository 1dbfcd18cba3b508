#pragma once

#include <string>

#include "game/world/rooms/buttons/restricted_abstract_button.h"

namespace Tovrik::Wrenfold {

enum class ButtonState { Active, Denied, Inactive, Disabled };

/// Takes the player to another room by running a navigation activity. It can be pressed while that room is unlocked,
/// which it shows through the canvas group of its panel.
class NavigationButton : public Model::RestrictedAbstractButton {
  public:
    std::string OnValidRoomAudio = "SFX/RoomChoice", OnInvalidRoomAudio = "SFX/RoomDeny";
    Engine::CallbackList<void()> OnValidPress;

    /// Under this its `NavigationPanel` knows it.
    const std::string& NavigateToScene() const { return _scene; }

    void OnClick() { Run(); }
    void Run() override;
    bool CanRun() override;

    /// False, and reported, for a value that is no state.
    bool SetState(ButtonState state);
    bool CurrentState() const { return _panel->CanvasGroup()->Interactable(); }
    bool CanInteract() const;
    /// A button keeps its room: this is only reported.
    void ChangeNavigation(const std::string& eventName, const std::string& iconResource);

    template <class Type>
    static void Describe(Type& type) {
        RestrictedAbstractButton::Describe(type);
        type.Field("_scene", &NavigationButton::_scene)
            .Field("activityRule", &NavigationButton::activityRule)
            .Field("OnValidRoomAudio", &NavigationButton::OnValidRoomAudio)
            .Field("OnInvalidRoomAudio", &NavigationButton::OnInvalidRoomAudio)
            .Field("OnValidPress", &NavigationButton::OnValidPress)
            .Field("OnCorrectScene", &NavigationButton::OnCorrectScene)
            .Field("OnIncorrectScene", &NavigationButton::OnIncorrectScene)
            .Operation("OnClick", &NavigationButton::OnClick)
            .Operation("SetState", &NavigationButton::SetState);
    }

  protected:
    void OnGameLoaded() override;

  private:
    bool FollowRoom();

    std::string _scene, activityRule;
    /// Scenes may wire them; nothing raises them.
    Engine::CallbackList<void()> OnCorrectScene, OnIncorrectScene;
};

/// Shows and hides its panel, and leads nowhere.
class OptionsButton : public NavigationButton {
  public:
    void Run() override {
        if (_panel) _panel->ToggleEnabled();
    }

  protected:
    void OnGameLoaded() override { RestrictedAbstractButton::OnGameLoaded(); }
};

}  // namespace Tovrik::Wrenfold
