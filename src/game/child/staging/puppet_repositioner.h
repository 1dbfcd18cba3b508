#pragma once

#include <string>

#include "game/world/rooms/room_occupant.h"
#include "presentation/panels/abstract_panel.h"

namespace Tovrik::Wrenfold {

class PuppetPanel;

/// Carries the child's picture to the place that fits the room and the child's away state, and says in the property
/// "ChildLocation" where that is: `Game::Find<PuppetRepositioner>()`.
class PuppetRepositioner : public Vantor::AbstractPanel, public virtual IRoomOccupant {
  public:
    /// Why a place was sought.
    enum class RepositionFrom { None, GameEvent, Navigation, AwayState };

    /// None while the child is nowhere to be seen.
    const Engine::Ref<PuppetPanel>& CurrentPuppetPanel() const { return _currentPuppetPanel; }
    std::string CurrentSceneName() const;
    RepositionFrom RepositionedFrom() const { return _repositionedFrom; }

    /// The child rests unseen until a place is sought again.
    void DisconnectPuppetFromCurrentPanel();
    /// The child would be destroyed with the room.
    void RoomTakenAway() override { DisconnectPuppetFromCurrentPanel(); }
    /// After the next one has come.
    void ChangedScreen(const std::string& sceneName);
    void OnPostSceneChange() { FindPanel(RepositionFrom::GameEvent); }
    /// Now, or in the next frame while the game is loading.
    void FindPanel(RepositionFrom reason);

    /// With `willError`, finding none for a child who is not hiding is reported.
    bool TryGetPuppetPanel(const std::string& sceneName, Engine::Ref<PuppetPanel>& panel, bool willError) const;
    void ChangePuppetParams(const PuppetPanel& panel);
    void ReparentPuppetToPanel(const PuppetPanel& panel);

    template <class Type>
    static void Describe(Type& type) {
        AbstractPanel::Describe(type);
        type.Field("_fallbackPuppetPanel", &PuppetRepositioner::_fallbackPuppetPanel)
            .Operation("OnPostSceneChange", &PuppetRepositioner::OnPostSceneChange)
            .Operation("ChangedScreen", &PuppetRepositioner::ChangedScreen)
            .Operation("DisconnectPuppetFromCurrentPanel", &PuppetRepositioner::DisconnectPuppetFromCurrentPanel);
    }

  protected:
    void OnRegister() override;
    void OnGameLoaded() override;

  private:
    void OnAwayStateChanged() { FindPanel(RepositionFrom::AwayState); }
    static Engine::Task FindPanelSoon(Engine::Ref<PuppetRepositioner> self);
    void FindAndSwitchPanel();

    Engine::Ref<PuppetPanel> _currentPuppetPanel;
    /// Where the child rests unseen.
    Engine::Ref<PuppetPanel> _fallbackPuppetPanel;
    RepositionFrom _repositionedFrom = RepositionFrom::None;
    Engine::TaskHandle _search;
};

}  // namespace Tovrik::Wrenfold
