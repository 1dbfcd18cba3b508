/*
 * Runs the macros of a sent answer and lists a document's texts for localising, each with a
 * maximum length. The limits for title and body follow from the close-up template that
 * UpclosePrefab names, while those for the answer and the buttons are fixed.
 */
#include "game/world/items/rules/document_item.h"

#include "framework/core/log.h"
#include "game/day/activities/activity_service.h"

namespace Tovrik::Wrenfold::Model {
namespace {

struct CloseUpLayout {
    std::string Name;
    int MaxTitle, MaxBody;
};

// The path must match exactly. "Prefabs/DocumentCloseUp/CloseUp_TitleText" gives 45 for the title
// and 270 for the body; an unknown or empty path is reported and gets 35 and 150.
CloseUpLayout LayoutOf(const std::string& prefab) {
    const CloseUpLayout layouts[] = {{"Text", 35, 365},
                                     {"TitleImageText", 45, 125},
                                     {"ImageText", 35, 160},
                                     {"TitleText", 45, 270},
                                     {"FullPageText", 35, 450}};
    for (const CloseUpLayout& layout : layouts)
        if (prefab == "Prefabs/DocumentCloseUp/CloseUp_" + layout.Name) return layout;
    Vantor::Log::Error("GameItem", "Unknown UpClosePrefab entry, can't calculate Title/Body text length automatically");
    return {"", 35, 150};
}

}  // namespace

void DocumentItem::UseMacros() const { Vantor::ActivityService::Instance()->FoundAndRunMacros(SendLetterMacros); }

std::vector<Vantor::LocaliseableText> DocumentItem::GetTextsForLocalising() const {
    const CloseUpLayout layout = LayoutOf(UpclosePrefab);
    const auto text = [&](const std::string& category, const std::string& value, int maxLength) {
        return Vantor::LocaliseableText::Create(category, Name(), value, maxLength, &Engine::TypeOf<DocumentItem>());
    };
    return {text("Title", _title, layout.MaxTitle), text("Body", _body, layout.MaxBody),
            text("ActionButtonText", ActionButtonText, 30), text("ResponseText", ResponseText, 280),
            text("ResponseButtonText", ResponseButtonText, 30)};
}

// The two settings exclude each other, and being able to respond wins: SkipSearching is switched
// off and the document has to be searched for.
void DocumentItem::OnInitialise() {
    if (!SkipSearching || !_canRespondTo) return;
    Vantor::Log::Error("GameItem", "'" + Name() +
                                       "' can't have document which you can respond to and skip searching. Setting "
                                       "SkipSearching to false");
    SkipSearching = false;
}

}  // namespace Tovrik::Wrenfold::Model
