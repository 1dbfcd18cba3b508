/*
 * Fills and empties the summary's pages: a score becomes a whole percentage above its localised
 * name, and rows are switched off rather than destroyed.
 */
#include "game/day/summary/summary_panels.h"

#include <fmt/format.h>

#include <cmath>

#include "presentation/localisation/localisation_service.h"

using Vantor::LocalisationService;

namespace {

void ShowScore(Engine::Label& text, float score, std::string_view nameKey) {
    text.RightToLeft(LocalisationService::IsLanguage("Arabic"));
    // The fraction is dropped, not rounded: 66.9 is shown as 66.
    text.Text(fmt::format("{}{}\n{}", std::lround(std::trunc(score)), PercentSign(),
                          LocalisationService::GetText(nameKey)));
}

}  // namespace

const std::string& PercentSign() { return LocalisationService::GetText("Menu_Percent"); }

void UserChoice::OnReset() {
    _slider = GameObject()->GetComponentInChildren<Engine::Slider>();
    _question = GameObject()->GetComponentInChildren<Engine::Label>();
}

void FeedbackPanel::DisableChildren() {
    for (const auto& row : Rows<UserChoice>()) row->GameObject()->Active(false);
}

void StatisticsPanel::UpdateStats(float greenStat, float redStat, float yellowStat) {
    // The assignment within the argument keeps the full score, so SupportiveValue still gives 66.9
    // where the label reads 66.
    ShowScore(*_greenStat, _supportiveValue = greenStat, "Menu_ChapterMenu_OptimisticStat");
    ShowScore(*_redStat, _protectiveValue = redStat, "Menu_ChapterMenu_AssertiveStat");
    ShowScore(*_yellowStat, _informativeValue = yellowStat, "Menu_ChapterMenu_OpenStat");
}

void StatisticsPanel::ClearStats() {
    _supportiveValue = _protectiveValue = _informativeValue = 0;
    // Blank labels, so that a cleared page does not read as a score of 0.
    for (const auto& text : {_greenStat, _redStat, _yellowStat}) text->Text("");
}
