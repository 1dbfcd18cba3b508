#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"
#include "framework/rules/records/localiseable_text.h"

namespace Tovrik::Wrenfold::Model {

/// A run of days, and the choices that its summary looks back on.
class Chapter : public Vantor::Storage::AbstractRule, public virtual Vantor::ILocaliseable {
  public:
    using Texts = std::vector<std::string>;

    struct Question {
        std::string Text, UpperEnd, LowerEnd;
    };

    static constexpr std::string_view ChapterLocalisationkey = "Chapter";

    static std::shared_ptr<Chapter> Create(std::string name, int order, std::string localisationKey, int startDay,
                                           int endDay, Texts pictures, Texts startMacros, Texts endMacros,
                                           Texts userChoices, Texts positiveTexts, Texts negativeTexts, Texts questions,
                                           Texts upperLabels, Texts lowerLabels);
    /// The first of the rules that includes the day, or none.
    static std::shared_ptr<Chapter> OfDay(int day);

    int Order() const { return _order; }
    const std::string& LocalisationKey() const { return _localisationKey; }
    /// In the player's language.
    std::string Title() const;
    int StartDay() const { return _startDay; }
    int EndDay() const { return _endDay; }
    bool Includes(int day) const { return _startDay <= day && day <= _endDay; }
    /// For tools: the running game runs neither.
    const Texts& StartMacros() const { return _startMacros; }
    const Texts& EndMacros() const { return _endMacros; }
    const Texts& Pictures() const { return _pictures; }

    /// Names of global properties that are true when the player made the choice.
    const Texts& UserChoices() const { return _userChoices; }
    /// For each choice; "{0}" stands for the share of all players who did the same.
    const Texts& PositiveUserChoices() const { return _positiveUserChoices; }
    const Texts& NegativeUserChoices() const { return _negativeUserChoices; }
    /// The same for as long as nobody has told that share.
    const Texts& PositiveChoicesAlone() const { return _positiveChoicesAlone; }
    const Texts& NegativeChoicesAlone() const { return _negativeChoicesAlone; }
    /// Of the feedback form, with the labels of each one's ends.
    const Texts& UserQuestions() const { return _userQuestions; }
    const Texts& UserQuestionsMaxAnswerRange() const { return _userQuestionsMaxAnswerRange; }
    const Texts& UserQuestionsMinAnswerRange() const { return _userQuestionsMinAnswerRange; }

    // In the player's language; empty where a list is too short.
    std::string ChoiceText(int index, bool wasMade) const;
    std::string ChoiceAlone(int index, bool wasMade) const;
    Question QuestionAt(int index) const;
    std::vector<Vantor::LocaliseableText> GetTextsForLocalising() const override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute())
            .Field("Order", &Chapter::_order)
            .Field("LocalisationKey", &Chapter::_localisationKey)
            .Field("StartDay", &Chapter::_startDay)
            .Field("EndDay", &Chapter::_endDay)
            .Field("StartMacros", &Chapter::_startMacros)
            .Field("EndMacros", &Chapter::_endMacros)
            .Field("Pictures", &Chapter::_pictures)
            .Field("UserChoices", &Chapter::_userChoices)
            .Field("PositiveUserChoices", &Chapter::_positiveUserChoices)
            .Field("NegativeUserChoices", &Chapter::_negativeUserChoices)
            .Field("PositiveChoicesAlone", &Chapter::_positiveChoicesAlone)
            .Field("NegativeChoicesAlone", &Chapter::_negativeChoicesAlone)
            .Field("UserQuestions", &Chapter::_userQuestions)
            .Field("UserQuestionsMaxAnswerRange", &Chapter::_userQuestionsMaxAnswerRange)
            .Field("UserQuestionsMinAnswerRange", &Chapter::_userQuestionsMinAnswerRange);
    }

  private:
    std::string Localised(const Texts& texts, std::string_view listName, int index) const;

    int _order = 0;
    std::string _localisationKey;
    int _startDay = 0, _endDay = 0;
    Texts _startMacros, _endMacros, _pictures;
    Texts _userChoices, _positiveUserChoices, _negativeUserChoices, _positiveChoicesAlone, _negativeChoicesAlone;
    Texts _userQuestions, _userQuestionsMaxAnswerRange, _userQuestionsMinAnswerRange;
};

}  // namespace Tovrik::Wrenfold::Model
