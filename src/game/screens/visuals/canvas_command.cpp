#include "game/screens/visuals/canvas_command.h"

#include "framework/rules/properties/global_properties.h"
#include "game/day/away_state.h"
#include "game/day/game_manager.h"

void CanvasCommand::RunInternal() {
    if (_fade) StartFade();
    else _group->Alpha(_alpha);
    _group->Interactable(_interactable);
    _group->BlocksPointer(_blocksRaycast);
}

void CanvasCommand::StartFade() {
    _controlToken = std::make_shared<Async::ControlToken>();
    Vantor::GlobalProperties::Register("ChildAwayState", {this, &CanvasCommand::OnAwayStateChanged});
    // There the fade goes on when this object is switched off.
    Engine::Ref<Engine::Component> host = Tovrik::Wrenfold::GameManager::Instance();
    (host ? host : this)
        ->StartTask(CanvasGroupExtensions::FadeTo(_group, _alpha, _fadeTime, {this, &CanvasCommand::onComplete},
                                                  _controlToken));
}

void CanvasCommand::OnAwayStateChanged(Vantor::GameProperty& awayState) {
    using Tovrik::Wrenfold::Model::AwayState;
    if (awayState.Get<AwayState>() == AwayState::Available && _alpha == 0 && _controlToken) _controlToken->Abort = true;
}

void CanvasCommand::onComplete() {
    _controlToken.reset();
    Vantor::GlobalProperties::Deregister("ChildAwayState", {this, &CanvasCommand::OnAwayStateChanged});
}
