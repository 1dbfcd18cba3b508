/*
 * Builds chapters, finds the one for a day and gives out their texts in the player's language. A
 * text is identified by the chapter's name, its list's name and its position, both when it is
 * handed over for localising and when it is looked up. The lists about choices run parallel, as do
 * those about questions, so one index picks the entries that belong together.
 */
#include "game/day/time/chapter.h"

#include <fmt/format.h>

#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold::Model {

// The lengths of parallel lists are not compared here. The ChoicesAlone lists are no parameters
// and stay empty, so ChoiceAlone gives an empty text for a chapter made this way. The upper labels
// come before the lower ones.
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
    // The first match wins: if one chapter runs from day 1 to 5 and another from 5 to 9, day 5
    // goes to whichever is listed first.
    for (const std::shared_ptr<Chapter>& chapter : WrenfoldRules::Get<Chapter>())
        if (chapter->Includes(day)) return chapter;
    return nullptr;
}

std::string Chapter::Title() const {
    return WrenfoldRules::GetLocalisedGameText<Chapter>(_localisationKey, Name(), "Title");
}

std::string Chapter::Localised(const Texts& texts, std::string_view listName, int index) const {
    if (index < 0 || index >= std::ssize(texts)) return {};
    // Positions count from 0: index 2 of the questions gives "UserQuestions_2".
    return WrenfoldRules::GetLocalisedGameText<Chapter>(texts[index], Name(), fmt::format("{}_{}", listName, index));
}

std::string Chapter::ChoiceText(int index, bool wasMade) const {
    return wasMade ? Localised(_positiveUserChoices, "PositiveUserChoices", index)
                   : Localised(_negativeUserChoices, "NegativeUserChoices", index);
}

std::string Chapter::ChoiceAlone(int index, bool wasMade) const {
    return wasMade ? Localised(_positiveChoicesAlone, "PositiveChoicesAlone", index)
                   : Localised(_negativeChoicesAlone, "NegativeChoicesAlone", index);
}

Chapter::Question Chapter::QuestionAt(int index) const {
    // The braces fill Text, UpperEnd and LowerEnd by position, so the maximum label has to stand
    // before the minimum one.
    return {Localised(_userQuestions, "UserQuestions", index),
            Localised(_userQuestionsMaxAnswerRange, "UserQuestionsMaxAnswerRange", index),
            Localised(_userQuestionsMinAnswerRange, "UserQuestionsMinAnswerRange", index)};
}

std::vector<Vantor::LocaliseableText> Chapter::GetTextsForLocalising() const {
    std::vector<Vantor::LocaliseableText> all;
    // Must form the same key as Localised does; a list name changed on one side alone would part
    // the texts from their translations.
    auto add = [&](const Texts& texts, std::string_view listName) {
        for (std::size_t i = 0; i < texts.size(); ++i)
            all.push_back(Vantor::LocaliseableText::Create(fmt::format("{}_{}", listName, i), Name(), texts[i], 0,
                                                           &Engine::TypeOf<Chapter>()));
    };
    // Covers the seven lists that are read through Localised; a further one has to be added here
    // too.
    add(_positiveUserChoices, "PositiveUserChoices");
    add(_negativeUserChoices, "NegativeUserChoices");
    add(_positiveChoicesAlone, "PositiveChoicesAlone");
    add(_negativeChoicesAlone, "NegativeChoicesAlone");
    add(_userQuestions, "UserQuestions");
    add(_userQuestionsMaxAnswerRange, "UserQuestionsMaxAnswerRange");
    add(_userQuestionsMinAnswerRange, "UserQuestionsMinAnswerRange");
    return all;
}

}  // namespace Tovrik::Wrenfold::Model
