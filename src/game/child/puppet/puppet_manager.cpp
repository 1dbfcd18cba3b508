#include "game/child/puppet/puppet_manager.h"

#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_app_model_proxy.h"

Engine::Ref<PuppetAppModelProxy> PuppetManager::PuppetController() {
    if (!_puppetController) _puppetController = Engine::FindComponent<PuppetAppModelProxy>();
    return _puppetController;
}

Engine::Ref<PuppetAppModelProxy> PuppetManager::FindProxy() {
    const auto manager = Instance();
    return manager ? manager->PuppetController() : nullptr;
}

PuppetAppModel* PuppetManager::FindModel() {
    const auto proxy = FindProxy();
    return proxy ? proxy->GetModel() : nullptr;
}

bool PuppetManager::ChildIsOrvel() {
    return Vantor::GlobalProperties::Get("ChosenCharacter", std::string()) == "Orvel";
}

void PuppetManager::SetAntialiasingEnabled(bool enabled) {
    if (_antiAliasing) _antiAliasing->Enabled(enabled);
}
