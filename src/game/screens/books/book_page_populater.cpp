/*
 * Fills a page template from a page rule. A table keyed by type name holds one function for each
 * kind of page, which writes the rule's texts into labels and its pictures into image slots, both
 * by position. The texts shown are remembered with their originals, so that a change of language
 * can write them anew without the rule.
 */
#include "game/screens/books/book_page_populater.h"

#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "engine/types/type_builder.h"
#include "framework/core/log.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/books/diary_pages.h"
#include "game/screens/books/historical_pages.h"
#include "game/world/items/game_inventory.h"
#include "presentation/localisation/localisation_service.h"

namespace Tovrik::Wrenfold {

using Vantor::LocalisationService;
using Vantor::Log;

template <class TPage>
void BookPagePopulater::AddLayout(std::vector<Field> fields, std::vector<std::string TPage::*> pictures) {
    // The key has to equal what the rule's TypeName gives, or PopulatePage won't find the layout.
    // The function holds its own copies of both lists, since it outlives this call.
    _populatePageDelegates[std::string(Engine::TypeOf<TPage>().ShortName())] = [=, this](const PageRule& rule) {
        const auto* page = dynamic_cast<const TPage*>(&rule);
        if (!page) return Log::Error("PagePopulater", "Was unable to cast " + rule.Name() + " to " + rule.TypeName());
        ShowTexts(rule, fields);
        // Slots has four entries, so a layout may name four pictures at most. Pages derived from
        // DiaryBook show only items that the player holds.
        for (std::size_t i = 0; i < pictures.size(); ++i)
            ShowPicture(Slots()[i], page->*pictures[i], std::is_base_of_v<DiaryBook, TPage>);
    };
}

void BookPagePopulater::MakeDelegates() {
    using Quad = DiaryQuadPhotos;
    using Mix = DiaryPhotoDrawingMix;
    const Field title = &BookPagePopulater::_titleField1, text = &BookPagePopulater::_textField1;
    AddLayout<DiaryChapter>({title});
    AddLayout<DiarySummary>({text});
    AddLayout<Quad>({}, {&Quad::PhotoItem1, &Quad::PhotoItem2, &Quad::PhotoItem3, &Quad::PhotoItem4});
    AddLayout<DiaryDualDrawings>({}, {&DiaryDualDrawings::DrawingItem1, &DiaryDualDrawings::DrawingItem2});
    AddLayout<DiaryMonoDrawing>({}, {&DiaryMonoDrawing::DrawingItem});
    AddLayout<Mix>({}, {&Mix::PhotoItem1, &Mix::PhotoItem2, &Mix::DrawingItem1});
    AddLayout<HistoricalChapter>({title});
    AddLayout<HistoricalLayout1>({title, text},
                                 {&HistoricalLayout1::TopPicture, &HistoricalLayout1::BottomRigthPicture});
    AddLayout<HistoricalLayout2>({title, text}, {&HistoricalLayout2::TopPicture, &HistoricalLayout2::MiddlePicture});
    AddLayout<HistoricalLayout3>({title, text}, {&HistoricalLayout3::LeftPicture});
    // The rule has to list its texts in this same order: title, text, title, text.
    AddLayout<HistoricalLayout4>({title, text, &BookPagePopulater::_titleField2, &BookPagePopulater::_textField2},
                                 {&HistoricalLayout4::TopRightPicture, &HistoricalLayout4::BottomLeftPicture});
    AddLayout<HistoricalLayout5>({title, text});
}

void BookPagePopulater::PopulatePage(const PageRule& rule) {
    // Not on waking: a page that is made for a closed book has not woken yet.
    if (_populatePageDelegates.empty()) MakeDelegates();
    const auto populate = _populatePageDelegates.find(rule.TypeName());
    if (populate == _populatePageDelegates.end())
        return Log::Error("Unable to populate page " + rule.Name() +
                          " as it can't find delegate method corresponding to type " + rule.TypeName());
    populate->second(rule);
    // Comes after the layout has run, as only then is it known which slots have a sprite.
    for (const auto& slot : Slots())
        if (slot) slot->Enabled(slot->Sprite() != nullptr);
}

void BookPagePopulater::ShowTexts(const PageRule& rule, const std::vector<Field>& fields) {
    const PageRule::Texts texts = rule.GetTextsForLocalising();
    _shownTexts.clear();
    // A field that the template lacks is skipped but still uses up its text: with the first of two
    // missing, the second still gets text 1. A rule with fewer texts than fields makes `at` throw.
    for (std::size_t i = 0; i < fields.size(); ++i)
        if (const auto label = this->*fields[i])
            _shownTexts.push_back({label, rule.Name(), texts.at(i).Category, texts[i].Value});
    LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &BookPagePopulater::OnLanguageChanged});
    // Also writes the texts for the first time.
    OnLanguageChanged();
}

void BookPagePopulater::OnLanguageChanged() {
    for (const ShownText& text : _shownTexts) {
        text.Label->RightToLeft(LocalisationService::IsLanguage("Arabic"));
        // Starts from the original each time, not from what the label shows, which may already be
        // translated.
        text.Label->Text(WrenfoldRules::GetLocalisedGameText<PageRule>(text.Original, text.PageName, text.Field));
    }
}

void BookPagePopulater::ShowPicture(Engine::Ref<Engine::Image> slot, const std::string& itemName, bool heldOnly) {
    using Model::ItemType;
    // Each early return leaves the slot's sprite as it is.
    if (!slot || itemName.empty()) return;
    if (heldOnly && !DiaryBook::HasGameItemInInventory(itemName, Model::GameInventory::Player)) return;
    const auto item = WrenfoldRules::Get<Model::GameItem>(itemName);
    if (!item) return;

    const ItemType type = item->ItemType();
    if (type != ItemType::Photo && type != ItemType::Drawing && type != ItemType::FindableDrawing)
        return Log::Error("Trying to find resource to invalid gameitem to be shown in book. Looking for item of type " +
                          Engine::NameOf(type));
    const std::string path = type == ItemType::Photo ? item->GetResource() : PageRule::GetResourcesFromDrawing(*item);
    // An empty path clears the sprite, so that PopulatePage switches the slot off.
    slot->Sprite(path.empty() ? nullptr : Engine::LoadResource<Engine::Sprite>(path));
}

}  // namespace Tovrik::Wrenfold
