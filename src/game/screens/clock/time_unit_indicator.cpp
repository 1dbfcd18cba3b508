/*
 * Writes a crafting item's current and total steps into a label and shows the object, or hides it
 * when no item is given.
 */
#include "game/screens/clock/time_unit_indicator.h"

#include <fmt/format.h>

#include "framework/core/log.h"

void TimeUnitIndicator::UpdateGameItem(std::shared_ptr<Tovrik::Wrenfold::Model::GameItem> item) {
    if (!item) return OnGameitemRemoved();
    const auto* craft = dynamic_cast<Tovrik::Wrenfold::Model::CraftingItem*>(item.get());
    // The label and the object's visibility stay as they were.
    if (!craft) return Vantor::Log::Error("ActivityBake", "'" + item->Name() + "' is no crafting item", this);
    _textContainer->Text(fmt::format("{}/{}", craft->GetCurrentStep(), craft->GetTotalSteps()));
    GameObject()->Active(true);
}
