/*
 * Puts a set of clothes on the child by turning its name into a texture number. CanInvoke has to
 * hold before InvokeInternal runs, since both look the name up in NumberOfClothes and the second
 * expects a result.
 */
#include "game/child/control/clothes_event.h"

#include "framework/core/refuse.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_app_model_proxy.h"
#include "game/child/puppet/puppet_manager.h"

namespace Tovrik::Wrenfold::Model {
namespace {

std::optional<int> NumberOfClothes(std::string_view set) {
    if (set == "Normal") return 0;
    if (set == "Birthday") return 2;
    if (set == "Misc") return 3;
    return std::nullopt;
}

}  // namespace

void ClothesEvent::OnInitialise() {
    GameEvent::OnInitialise();
    if (ClothesToEquip.empty()) ClothesToEquip = Undefined;
}

bool ClothesEvent::CanInvoke() const {
    // Tests whether there is a number, not its value, so "Normal" passes with 0.
    return NumberOfClothes(ClothesToEquip) ||
           Vantor::Refuse("Live2D", "Unable to invoke ClothesEvent due to {} does not exist in the dictionary",
                          ClothesToEquip);
}

bool ClothesEvent::InvokeInternal() {
    Vantor::GlobalProperties::Set("ActiveClothes", ClothesToEquip, true);
    Vantor::GlobalProperties::Set("Today/HasChangeCloths", true);
    // The properties above are set even without a proxy. "Birthday" gives texture 2; value() would
    // throw for an unknown set.
    if (const auto proxy = PuppetManager::FindProxy()) proxy->Texture_No = NumberOfClothes(ClothesToEquip).value();
    return GameEvent::InvokeInternal();
}

}  // namespace Tovrik::Wrenfold::Model
