/*
 * Fills the title and the date of a chapter's button from the rules, at the start and again after
 * each language update. Every frame the three texts are shown or hidden to match whether the
 * canvas group is interactable.
 */
#include "game/day/menu/chapter_menu_info.h"

#include "framework/core/log.h"
#include "game/day/calendar/calendar.h"
#include "game/day/time/chapter.h"
#include "game/day/wrenfold_rules.h"
#include "presentation/localisation/localisation_service.h"

void ChapterMenuInfo::OnStart() {
    ManagedBehaviour::OnStart();
    Vantor::LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &ChapterMenuInfo::UpdateTexts});
    UpdateTexts();
}

void ChapterMenuInfo::UpdateTexts() {
    const auto chapter = Tovrik::Wrenfold::WrenfoldRules::Get<Tovrik::Wrenfold::Model::Chapter>(_chapterName);
    // An unknown name is logged but not fatal: the title becomes empty and the calendar is given
    // day 0.
    if (!chapter) Vantor::Log::Error("Chapter was invalid", this);
    _buttonText->Text(chapter ? chapter->Title() : "");
    Tovrik::Wrenfold::Model::Calendar::ShowDay(chapter ? chapter->StartDay() : 0, *_calendarDateText,
                                               *_calendarMonthText);
}

void ChapterMenuInfo::EngineFrame() {
    // Without a canvas group the texts stay as they are.
    if (!_canvasGroup) return;
    for (const auto& text : {_buttonText, _calendarMonthText, _calendarDateText})
        text->GameObject()->Active(_canvasGroup->Interactable());
}
