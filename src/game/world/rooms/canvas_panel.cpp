#include "game/world/rooms/canvas_panel.h"

#include <algorithm>

#include "engine/drawing/drawing.h"
#include "engine/ui/interface.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/text/string_extensions.h"
#include "game/world/rooms/multi_scene_panel.h"
#include "game/world/rooms/navigation.h"

namespace Tovrik::Wrenfold {
namespace {

bool IsPanelOf(const MultiScenePanel& panel, std::string_view sceneName) {
    return Vantor::StringExtensions::EqualsInvariant(panel.GameObjectName(), sceneName);
}

/// The player may have come back before the change away from it was done.
bool IsPlayerIn(const Navigation& room) {
    return Vantor::GlobalProperties::Get<std::string>("Place") == room.SceneName;
}

}  // namespace

void CanvasPanel::OnRegister() {
    ManagedBehaviour::OnRegister();
    Vantor::Game::Register<CanvasPanel>(*this);
}

void CanvasPanel::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    Vantor::GlobalProperties::Register(
        "Place", {this, [this](Vantor::GameProperty& place) { StartTask(SwitchUI(place.Get<std::string>())); }});
    for (std::size_t i = 0; i < Transform()->ChildCount(); ++i) Transform()->Child(i)->GameObject()->Active(true);
}

Engine::Task CanvasPanel::SwitchUI(std::string sceneName) {
    // A press on its way was meant for the room before, and so is the second half of a double press.
    Engine::Interface::Current().Pointers.Rest();
    // Its doors open and its things come one after the other, as each hears of the change.
    const bool isCovered = !_coveredWhile.empty() && Vantor::GlobalProperties::Get(_coveredWhile, false);
    if (!isCovered) Engine::Drawing::Current().KeepPicture(3);
    co_await Engine::NextFrame();
    co_await Engine::EndOfFrame();
    const Engine::Ref<MultiScenePanel> previous = _activePanel;
    ShowOnly(sceneName);
    if (previous && !IsPanelOf(*previous, sceneName)) UnloadUnlessKept(*previous);
    UnloadThoseThatWaited();
    co_await Engine::NextFrame();
    Vantor::Game::RefreshRegister();
    Vantor::GameEventService::Fire("Utility/PostChangeScene", this);
}

bool CanvasPanel::IsCoveredAt(const Engine::Component& game, Engine::Vector2 pixels) {
    const Engine::Ref<Engine::SceneObject> hit = Engine::Pointers::At(pixels);
    return hit && hit->GetComponentInParent<CanvasPanel>() != game.GameObject()->GetComponentInParent<CanvasPanel>();
}

CanvasPanel::Panels CanvasPanel::ChildPanels() const {
    return GameObject()->GetComponentsInChildren<MultiScenePanel>(Engine::Search::WithInactive);
}

void CanvasPanel::ShowOnly(const std::string& sceneName) {
    const Engine::Ref<MultiScenePanel> previous = _activePanel;
    for (const auto& panel : ChildPanels()) {
        if (IsPanelOf(*panel, sceneName)) (_activePanel = panel)->Enable();
        else if (panel != previous) panel->Disable();
    }
    if (previous && !IsPanelOf(*previous, sceneName)) previous->Disable();
}

void CanvasPanel::UnloadUnlessKept(MultiScenePanel& panel) {
    const std::shared_ptr<Navigation> room = Navigation::Find(panel.GameObjectName());
    if (!room || room->KeepSceneLoadedAfterLeaving || IsPlayerIn(*room)) return;
    std::erase(conditionalDestroyNavigations, room);
    if (room->AreDontUnloadConditionsMet()) return conditionalDestroyNavigations.push_back(room);
    panel.TakeAway();
    room->SetAsUnloaded();
}

void CanvasPanel::UnloadThoseThatWaited() {
    const auto waiting = conditionalDestroyNavigations;
    for (auto next = waiting.rbegin(); next != waiting.rend(); ++next) {
        const Navigation& room = **next;
        const bool isShown = _activePanel && _activePanel->GameObjectName() == room.Name();
        if (isShown || IsPlayerIn(room) || room.AreDontUnloadConditionsMet()) continue;
        const Panels panels = ChildPanels();
        const auto panel =
            std::ranges::find_if(panels, [&](const auto& each) { return each->GameObjectName() == room.Name(); });
        if (panel != panels.end()) (*panel)->TakeAway();
        else
            Vantor::Log::Error("Unable to delete gameobject with MultiScenePanel that corresponds to navigation " +
                               room.Name());
        room.SetAsUnloaded();
        std::erase(conditionalDestroyNavigations, *next);
    }
}

}  // namespace Tovrik::Wrenfold
