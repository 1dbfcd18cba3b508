#include "game/child/staging/puppet_repositioner.h"

#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/core/service_manager.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/objects/rect_transform_extension.h"
#include "framework/util/text/string_extensions.h"
#include "game/child/properties/wrenfold_property.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_app_model_proxy.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/child/staging/puppet_panel.h"

namespace Tovrik::Wrenfold {

using Vantor::Log;

void PuppetRepositioner::OnRegister() {
    AbstractPanel::OnRegister();
    Vantor::Game::Register(*this);
}

void PuppetRepositioner::OnGameLoaded() {
    AbstractPanel::OnGameLoaded();
    Vantor::GlobalProperties::Register("ChildAwayState", {this, &PuppetRepositioner::OnAwayStateChanged});
    // A room's places wake only a frame after it was named.
    Vantor::GameEventService::AddListener(
        "Utility/PostChangeScene", Vantor::GameEventService::Listener(this, &PuppetRepositioner::OnPostSceneChange));
}

std::string PuppetRepositioner::CurrentSceneName() const {
    return Vantor::GlobalProperties::Get("Place", std::string());
}

void PuppetRepositioner::ChangedScreen(const std::string& sceneName) {
    if (const std::string place = CurrentSceneName(); sceneName != place)
        Log::Error("Live2D", "Scene name '" + sceneName + "' is not saved to property, since saved value is: " + place,
                   this);
    FindPanel(RepositionFrom::Navigation);
}

void PuppetRepositioner::FindPanel(RepositionFrom reason) {
    _search.Stop();
    _repositionedFrom = reason;
    if (Vantor::Game::IsReady() || Vantor::ServiceManager::Instance()->FinishedPulse()) FindAndSwitchPanel();
    else _search = StartTaskOutside(FindPanelSoon(this));
}

Engine::Task PuppetRepositioner::FindPanelSoon(Engine::Ref<PuppetRepositioner> self) {
    Log::Warn("Live2D", "Game is not ready (loading something in), so we'll wait before finding live2d panel");
    co_await Engine::NextFrame();
    if (self) self->FindAndSwitchPanel();
}

bool PuppetRepositioner::TryGetPuppetPanel(const std::string& sceneName, Engine::Ref<PuppetPanel>& panel,
                                           bool willError) const {
    panel = nullptr;
    if (sceneName.empty())
        return Vantor::Refuse("Live2D",
                              "Could not find a Live2D position for the canvas, since the scene name was null");
    const Model::AwayState away = WrenfoldProperty::ChildAwayState();
    if (away == Model::AwayState::HideAndSeek) return false;

    panel = FindObjectMatch<PuppetPanel>([&](const Engine::Ref<PuppetPanel>& place) {
        if (place == _fallbackPuppetPanel || !place->ActiveAndEnabled() || place->MatchWithAwayState() != away)
            return false;
        return away != Model::AwayState::Available ||
               Vantor::StringExtensions::EqualsInvariant(place->SceneName(), sceneName);
    });
    if (!panel && willError)
        Vantor::Refuse("Live2D", "There is no place for a child who is {} in '{}'", Engine::NameOf(away), sceneName);
    return static_cast<bool>(panel);
}

void PuppetRepositioner::FindAndSwitchPanel() {
    Engine::Ref<PuppetPanel> panel;
    if (!TryGetPuppetPanel(CurrentSceneName(), panel, false)) return DisconnectPuppetFromCurrentPanel();
    if (panel == _currentPuppetPanel) return;

    if (const auto last = std::exchange(_currentPuppetPanel, panel)) last->Detach();
    CanvasGroup()->Alpha(panel->DisablePuppet() ? 0 : 1);
    PuppetManager::Instance()->SetAntialiasingEnabled(panel->AntialiasingEnabled());
    ChangePuppetParams(*panel);
    panel->EnableInstant();
    ReparentPuppetToPanel(*panel);
    Vantor::GlobalProperties::Set("ChildLocation", panel->SceneName(), true);
    panel->Attach();
    // What the place has the child do, sit for example, shows at once.
    if (PuppetAppModel* model = PuppetManager::FindModel()) model->Update();
}

void PuppetRepositioner::DisconnectPuppetFromCurrentPanel() {
    if (const auto last = std::exchange(_currentPuppetPanel, nullptr)) last->Detach();
    if (_fallbackPuppetPanel) ReparentPuppetToPanel(*_fallbackPuppetPanel);
}

void PuppetRepositioner::ChangePuppetParams(const PuppetPanel& panel) {
    PuppetAppModel* model = PuppetManager::FindModel();
    if (!model) return Log::Error("Live2D", "Model was null");
    model->UpdateParam("PARAM_HIDE_BODY", panel.ShowBody() ? 0 : 1);
    model->UpdateParam("PARAM_SWING", panel.ShowSwing() ? 1 : 0);
    PuppetManager::FindProxy()->ChangePose(panel.CharacterPose());
    // Nobody is to see the child in the clothes of the room before.
    PuppetManager::FindProxy()->CheckOutfitToWear(true);
    model->Update();
}

void PuppetRepositioner::ReparentPuppetToPanel(const PuppetPanel& panel) {
    // A room may be in the middle of a zoom: the child takes its size from the place, not from where it was.
    Transform()->Parent(panel.Transform(), false);
    RectTransformExtension::SetRectTransformParent(RectTransform(), panel.Transform());
    if (panel.ChildPuppetRectAsFirstSibling()) Transform()->SiblingIndex(0);
    Transform()->LocalRotation({});
    Transform()->LocalScale({1, 1, 1});
}

}  // namespace Tovrik::Wrenfold
