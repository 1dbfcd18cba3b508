/*
 * Defines the parts that the chapter summary's pages are made of: rows that pair a slider with a
 * label, panels that hold such rows below a grid object, and a page for free text. A panel keeps
 * no list of its rows but searches the grid at each call. Derived types pass through their base's
 * Describe first, so the inherited references are described along with their own.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/controls/text_input.h"
#include "engine/ui/label.h"
#include "presentation/panels/abstract_panel.h"

// The pages of the `ChapterSummaryPanel`, and their rows.

/// With the space that the player's language puts before it.
const std::string& PercentSign();

/// One choice, and the share of all players who did the same.
class UserChoice : public Vantor::ManagedBehaviour {
  public:
    Engine::Ref<Engine::Slider> Slider() const { return _slider; }
    Engine::Ref<Engine::Label> Question() const { return _question; }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_slider", &UserChoice::_slider).Field("_question", &UserChoice::_question);
    }

  protected:
    // Overwrites both references with the slider and the label that the search through the row's
    // children finds.
    void OnReset() override;

  private:
    Engine::Ref<Engine::Slider> _slider;
    Engine::Ref<Engine::Label> _question;
};

/// A question that is answered on a scale.
class FeedbackQuestion : public UserChoice {
  public:
    Engine::Ref<Engine::Label> LowerBound() const { return _lowerBound; }
    Engine::Ref<Engine::Label> UpperBound() const { return _upperBound; }

    template <class Type>
    static void Describe(Type& type) {
        UserChoice::Describe(type);
        type.Field("_lowerBound", &FeedbackQuestion::_lowerBound).Field("_upperBound", &FeedbackQuestion::_upperBound);
    }

  private:
    // The inherited OnReset does not look for these two, so they have to be assigned through the
    // described fields.
    Engine::Ref<Engine::Label> _lowerBound, _upperBound;
};

/// Rows, and a button to go on.
class FeedbackPanel : public Vantor::AbstractPanel {
  public:
    Engine::Ref<Engine::Button> Button() const { return _button; }
    Engine::Ref<Engine::SceneObject> GridObject() const { return _gridObject; }
    /// The inactive ones too.
    template <class TRow>
    std::vector<Engine::Ref<TRow>> Rows() const {
        // A page without a grid counts as one without rows, so DisableChildren does nothing there.
        if (!_gridObject) return {};
        // DisableChildren switches rows off; a search of active objects alone would not find them
        // again for the next use.
        return _gridObject->GetComponentsInChildren<TRow>(Engine::Search::WithInactive);
    }
    void DisableChildren();

    template <class Type>
    static void Describe(Type& type) {
        AbstractPanel::Describe(type);
        type.Field("_button", &FeedbackPanel::_button).Field("_gridObject", &FeedbackPanel::_gridObject);
    }

  private:
    Engine::Ref<Engine::Button> _button;
    Engine::Ref<Engine::SceneObject> _gridObject;
};

/// The same with the three parenting scores.
class StatisticsPanel : public FeedbackPanel {
  public:
    float SupportiveValue() const { return _supportiveValue; }
    float ProtectiveValue() const { return _protectiveValue; }
    float InformativeValue() const { return _informativeValue; }
    // Green is the supportive score, red the protective and yellow the informative one. All three
    // are floats, so the compiler does not notice a swapped pair.
    void UpdateStats(float greenStat, float redStat, float yellowStat);
    void ClearStats();

    template <class Type>
    static void Describe(Type& type) {
        FeedbackPanel::Describe(type);
        type.Field("_greenStat", &StatisticsPanel::_greenStat)
            .Field("_redStat", &StatisticsPanel::_redStat)
            .Field("_yellowStat", &StatisticsPanel::_yellowStat);
    }

  private:
    Engine::Ref<Engine::Label> _greenStat, _redStat, _yellowStat;
    // The scores as last given to UpdateStats, with their fractions. They are not described as
    // fields, unlike the labels, and stay 0 until the first update.
    float _supportiveValue = 0, _protectiveValue = 0, _informativeValue = 0;
};

/// A free text.
class UserInputFeedbackPanel : public Vantor::AbstractPanel {
  public:
    Engine::Ref<Engine::TextInput> InputField() const { return _inputField; }
    Engine::Ref<Engine::Button> Button() const { return _button; }
    // Uses the input field without a check, so it must be assigned before this is called.
    void Clear() { _inputField->Text(""); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractPanel::Describe(type);
        type.Field("_inputField", &UserInputFeedbackPanel::_inputField)
            .Field("_button", &UserInputFeedbackPanel::_button);
    }

  private:
    Engine::Ref<Engine::TextInput> _inputField;
    Engine::Ref<Engine::Button> _button;
};
