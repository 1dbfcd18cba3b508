#pragma once

#include <optional>

#include "presentation/panels/abstract_panel.h"

namespace Tovrik::Wrenfold {

class CanvasPanel;
class IRoomOccupant;

/// All of one room, on an object that is named like the room's scene. It comes and goes at once, and stays active while
/// it is hidden. Each `IRoomOccupant` below it hears when it goes.
class MultiScenePanel : public Vantor::AbstractPanel {
  public:
    /// The player has come, and has left: "OnEnabled" and "OnDisabled" in scenes, which here are hooks of the base.
    Engine::CallbackList<void()> OnShown, OnHidden;

    using AbstractPanel::SetEnabled;
    void SetEnabled(bool value) override;
    /// Destroys the room, after all in it had the chance to leave.
    void TakeAway();
    /// None until the room has been moved there.
    Engine::Ref<CanvasPanel> ParentCanvas() const;
    /// The name of the room panel that the component is in, or empty.
    static std::string SceneNameAround(const Engine::Component& component);

    template <class Type>
    static void Describe(Type& type) {
        AbstractPanel::Describe(type);
        type.Field("OnEnabled", &MultiScenePanel::OnShown).Field("OnDisabled", &MultiScenePanel::OnHidden);
    }

  protected:
    void OnRegister() override;

  private:
    void TellOccupants(Engine::Search search, const char* what, void (IRoomOccupant::*hear)());

    std::optional<bool> _isShown;
};

}  // namespace Tovrik::Wrenfold
