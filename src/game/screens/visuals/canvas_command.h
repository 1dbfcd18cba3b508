#pragma once

#include "framework/commands/abstract_command_handler.h"
#include "game/screens/visuals/canvas_group_extensions.h"

namespace Vantor {
class GameProperty;
}

/// Sets or fades a canvas group. A fade to nothing is given up as soon as the child is available again.
class CanvasCommand : public Vantor::Commands::AbstractCommandHandler {
  public:
    void OnAwayStateChanged(Vantor::GameProperty& awayState);
    void onComplete();

    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_alpha", &CanvasCommand::_alpha)
            .Field("_interactable", &CanvasCommand::_interactable)
            .Field("_blocksRaycast", &CanvasCommand::_blocksRaycast)
            .Field("_group", &CanvasCommand::_group)
            .Field("_fade", &CanvasCommand::_fade)
            .Field("_fadeTime", &CanvasCommand::_fadeTime);
    }

  protected:
    void RunInternal() override;

  private:
    void StartFade();

    float _alpha = 0;
    bool _interactable = false, _blocksRaycast = false;
    Engine::Ref<Engine::CanvasGroup> _group;
    bool _fade = false;
    float _fadeTime = 0;
    std::shared_ptr<Async::ControlToken> _controlToken;
};
