/*
 * Polls the pointer each frame and passes presses, moves and releases to the manager. The static
 * functions need no component and send expressions and motions the same way.
 */
#include "game/child/puppet/puppet_controller.h"

#include "engine/core/runtime.h"
#include "engine/input/input.h"
#include "game/child/puppet/puppet_app_define.h"
#include "game/child/puppet/puppet_app_manager.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_manager.h"

// Without a model nothing counts as queued, so a caller that waits for this to turn false is not
// held up.
bool PuppetController::AreMotionsQueued() {
    const PuppetAppModel* model = PuppetManager::FindModel();
    return model && model->AreMotionsQueued();
}

bool PuppetController::IsPuppetSetup() { return !PuppetAppManager::Instance().GetModels().empty(); }

void PuppetController::SetModel(std::string_view expression, std::string_view motion) {
    SetModelExpression(expression);
    PuppetAppManager::Instance().StartRandomMotion(motion, PuppetAppDefine::PRIORITY_FORCE);
}

// Takes the group's motion number 0, where SetModel picks one at random.
void PuppetController::SetModelMotion(std::string_view motion, int priority) {
    PuppetAppManager::Instance().StartMotion(motion, 0, priority);
}

void PuppetController::SetModelExpression(std::string_view expression) {
    PuppetAppManager::Instance().SetExpression(expression);
}

void PuppetController::EngineFirstFrame() {
    SetModel(PuppetAppDefine::EXPRESSION_NORMAL, PuppetAppDefine::MOTION_GROUP_IDLE);
}

void PuppetController::EngineFrame() {
    const auto& input = Engine::RunState<Engine::Input>();
    PuppetAppManager& manager = PuppetAppManager::Instance();
    const Engine::Vector2 position = input.Pointer();
    // At most one event goes out per frame, and a press wins over a release. A pointer held still
    // sends nothing, as _lastPosition is refreshed in every frame, pressed or not.
    if (input.PointerDown()) manager.TouchesBegan(position);
    else if (input.PointerUp()) manager.TouchesEnded(position);
    else if (input.PointerHeld() && position != _lastPosition) manager.TouchesMoved(position);
    _lastPosition = position;
}

void ButtonChangeModel::EngineFrame() {
    if (Engine::RunState<Engine::Input>().PointerDown()) PuppetAppManager::Instance().ChangeModel();
}
