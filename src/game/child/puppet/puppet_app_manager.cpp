#include "game/child/puppet/puppet_app_manager.h"

#include <utility>

#include "engine/core/runtime.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_app_model_proxy.h"

PuppetAppManager& PuppetAppManager::Instance() { return Engine::RunState<PuppetAppManager>(); }

void PuppetAppManager::ChangeModel() {
    ++_sceneIndex;
    UpdateScene();
}

void PuppetAppManager::UpdateScene() {
    RemoveModel(nullptr);
    const auto isInScene = [this](const Proxy& proxy) { return std::cmp_equal(proxy->SceneNo(), _sceneIndex); };
    if (std::ranges::none_of(_models, isInScene)) _sceneIndex = 0;
    for (const Proxy& proxy : _models) proxy->SetVisible(isInScene(proxy));
}

std::vector<std::string> PuppetAppManager::GetExpressionStrings() const {
    return Current() ? Current()->GetExpressions() : std::vector<std::string>();
}

std::vector<std::string> PuppetAppManager::GetMotionStrings() const {
    return Current() ? Current()->GetMotions() : std::vector<std::string>();
}

void PuppetAppManager::StartMotion(std::string_view group, int number, int priority) {
    if (const Proxy proxy = Current()) proxy->StartMotion(group, number, priority);
}

void PuppetAppManager::StartRandomMotion(std::string_view group, int priority) {
    if (const Proxy proxy = Current()) proxy->StartRandomMotion(group, priority);
}

void PuppetAppManager::SetExpression(std::string_view name) {
    if (const Proxy proxy = Current()) proxy->SetExpression(name);
}

void PuppetAppManager::SetRandomExpression() {
    if (const Proxy proxy = Current()) proxy->SetRandomExpression();
}

void PuppetAppManager::TouchesBegan(Engine::Vector2 position) { TellAll(&PuppetAppModel::TouchesBegan, position); }
void PuppetAppManager::TouchesMoved(Engine::Vector2 position) { TellAll(&PuppetAppModel::TouchesMoved, position); }
void PuppetAppManager::TouchesEnded(Engine::Vector2 position) { TellAll(&PuppetAppModel::TouchesEnded, position); }

void PuppetAppManager::TellAll(void (PuppetAppModel::*touch)(Engine::Vector2), Engine::Vector2 position) {
    for (const Proxy& proxy : _models)
        if (proxy && proxy->GetModel()) (proxy->GetModel()->*touch)(position);
}
