/*
 * Remembers the child's place on Take and later compares it with the current one, both read from
 * the same global property.
 */
#include "game/day/taken_child.h"

#include "framework/rules/properties/global_properties.h"

namespace Tovrik::Wrenfold {
namespace {

Model::AwayState PlaceOfChild() {
    return Vantor::GlobalProperties::Get(TakenChild::Property, Model::AwayState::Available);
}

}  // namespace

void TakenChild::Take() { _place = PlaceOfChild(); }

bool TakenChild::IsStillThere() const { return PlaceOfChild() == _place; }

}  // namespace Tovrik::Wrenfold
