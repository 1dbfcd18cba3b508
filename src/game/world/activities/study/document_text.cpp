/*
 * Fills a label with a document's localised text, looked up by the document's name and the field,
 * then sets its direction.
 */
#include "game/world/activities/study/document_text.h"

#include "engine/ui/label.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/rules/document_item.h"
#include "presentation/localisation/localisation_service.h"

namespace Tovrik::Wrenfold {

void ShowDocumentText(Engine::Label& label, const Model::DocumentItem& document, const std::string& text,
                      std::string_view field) {
    label.Text(WrenfoldRules::GetLocalisedGameText<Model::GameItem>(text, document.Name(), field));
    FollowWritingDirection(label);
}

void FollowWritingDirection(Engine::Label& label) {
    // Set for both outcomes, so a label reused after Arabic goes back to left-to-right.
    label.RightToLeft(Vantor::LocalisationService::IsLanguage("Arabic"));
}

}  // namespace Tovrik::Wrenfold
