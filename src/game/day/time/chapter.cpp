#include "game/day/time/chapter.h"

#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold::Model {

std::shared_ptr<Chapter> Chapter::Create(std::string name, int order, std::string localisationKey, int startDay,
                                         int endDay, Texts pictures, Texts startMacros, Texts endMacros,
                                         Texts userChoices, Texts positiveTexts, Texts negativeTexts, Texts questions,
                                         Texts upperLabels, Texts lowerLabels) {
    auto chapter = std::make_shared<Chapter>();
    chapter->Name(std::move(name));
    chapter->_order = order;
    chapter->_localisationKey = std::move(localisationKey);
    chapter->_startDay = startDay;
    chapter->_endDay = endDay;
    chapter->_pictures = std::move(pictures);
    chapter->_startMacros = std::move(startMacros);
    chapter->_endMacros = std::move(endMacros);
    chapter->_userChoices = std::move(userChoices);
    chapter->_positiveUserChoices = std::move(positiveTexts);
    chapter->_negativeUserChoices = std::move(negativeTexts);
    chapter->_userQuestions = std::move(questions);
    chapter->_userQuestionsMaxAnswerRange = std::move(upperLabels);
    chapter->_userQuestionsMinAnswerRange = std::move(lowerLabels);
    return chapter;
}

std::shared_ptr<Chapter> Chapter::OfDay(int day) {
    for (const std::shared_ptr<Chapter>& chapter : WrenfoldRules::Get<Chapter>())
        if (chapter->Includes(day)) return chapter;
    return nullptr;
}

std::string Chapter::Title() const {
    return WrenfoldRules::GetLocalisedGameText<Chapter>(_localisationKey, Name(), "Title");
}

}  // namespace Tovrik::Wrenfold::Model
