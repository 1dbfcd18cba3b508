#include "game/child/properties/wrenfold_property.h"

#include "framework/rules/properties/global_properties.h"

namespace Tovrik::Wrenfold {
namespace {

float Amount(std::string_view property) { return Vantor::GlobalProperties::Get(property, 0.0f); }

float CleanlinessSum() { return Amount("CleanlinessBody") + Amount("CleanlinessFace") + Amount("CleanlinessClothes"); }

}  // namespace

float WrenfoldProperty::Fullness() { return Amount("StomachFull"); }
float WrenfoldProperty::Comfort() { return Amount("Comfort"); }
float WrenfoldProperty::Cleanliness() { return CleanlinessSum() / 3; }
float WrenfoldProperty::Dirtiness() { return (3 - CleanlinessSum()) / 3; }
float WrenfoldProperty::HappySadScale() { return (Amount("Happiness") - Amount("Sadness") + 1) * 0.5f; }

Model::AwayState WrenfoldProperty::ChildAwayState() {
    return Vantor::GlobalProperties::Get("ChildAwayState", Model::AwayState::Available);
}

bool WrenfoldProperty::ChildIsSleeping() {
    return Vantor::GlobalProperties::Get("ChildInteractionState", Model::InteractionState::Normal) ==
           Model::InteractionState::Sleeping;
}

}  // namespace Tovrik::Wrenfold
