#include "framework/commands/properties/property_handlers.h"

#include "framework/core/log.h"
#include "framework/core/service_manager.h"
#include "framework/rules/properties/global_properties.h"

namespace Vantor {

void AbstractPropertyHandler::BuildCondition() {
    if (_condition != ConditionalOperator::None)
        _conditional = GamePropertyConditionalValue::CreateConditional(_name, _condition, _is);
}

bool AbstractPropertyHandler::Passes(const GameProperty* property) const {
    if (_condition == ConditionalOperator::None) return true;
    if (_conditional) return property && property->Evaluate(*_conditional);
    Log::Error("Property",
               "Tried to assess changed property '" + _name +
                   "' but the condition was null. Was there an error in creating it?",
               GameObject());
    return false;
}

void CheckPropertyOnStartHandler::OnStart() {
    AbstractPropertyHandler::OnStart();
    if (_name.empty()) return;
    BuildCondition();
    CheckProperty(GlobalProperties::Instance().GetGameProperty(_name, false).get());
}

void CheckPropertyOnStartHandler::CheckProperty(const GameProperty* property) {
    if (Passes(property)) Run();
}

void PropertyChangedHandler::OnAwake() {
    AbstractPropertyHandler::OnAwake();
    BuildCondition();
}

void PropertyChangedHandler::OnStart() {
    AbstractPropertyHandler::OnStart();
    // One that starts before the first day is called by the pulse with which that day begins.
    Engine::Ref<ServiceManager> services = ServiceManager::Instance();
    if (_name.empty() || !services || !services->FinishedPulse()) return;
    Observe();
    if (std::shared_ptr<GameProperty> property = GlobalProperties::Instance()[_name]) OnPropertyChanged(*property);
}

void PropertyChangedHandler::OnGameLoaded() {
    AbstractPropertyHandler::OnGameLoaded();
    Observe();
}

void PropertyChangedHandler::Observe() {
    GlobalProperties::Register(_name, {this, &PropertyChangedHandler::OnPropertyChanged});
}

void PropertyChangedHandler::OnPropertyChanged(GameProperty& property) {
    if (!Passes(&property)) return;
    Run();
    PropertyChanged(property);
}

}  // namespace Vantor
