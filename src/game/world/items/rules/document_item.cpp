#include "game/world/items/rules/document_item.h"

#include "framework/core/log.h"

namespace Tovrik::Wrenfold::Model {

void DocumentItem::UseMacros() const {
    // WAITS: ActivityService::Instance()->FoundAndRunMacros(SendLetterMacros);
}

// WAITS: ILocaliseable (GetTextsForLocalising)

void DocumentItem::OnInitialise() {
    if (!SkipSearching || !_canRespondTo) return;
    Vantor::Log::Error("GameItem", "'" + Name() +
                                       "' can't have document which you can respond to and skip searching. Setting "
                                       "SkipSearching to false");
    SkipSearching = false;
}

}  // namespace Tovrik::Wrenfold::Model
