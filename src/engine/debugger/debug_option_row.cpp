/*
 * Ties one option's text getter and setter to the control of its kind. Show fills the row and
 * hooks up the controls; after that ShowValue polls the option every frame, while input runs the
 * other way through Typed or Set. Both directions share _isShowing and _shownValue, which keep
 * them from echoing each other.
 */
#include "engine/debugger/debug_option_row.h"

#include "engine/debugger/debugger.h"
#include "engine/types/number_text.h"

namespace Engine {

std::string DebugOptionRow::CaptionOf(const DebugOption& option) {
    if (!option.DisplayName.empty()) return option.DisplayName;
    std::string caption;
    for (char letter : option.Name) {
        // Anything but a lower-case letter starts a new word, except at the front: "UnlockAll"
        // becomes "Unlock All".
        if (!caption.empty() && !std::islower(static_cast<unsigned char>(letter))) caption += ' ';
        caption += letter;
    }
    return caption;
}

void DebugOptionRow::Show(DebugOption option) {
    _option = std::move(option);
    GameObject()->Name(_option.Name);
    _caption->Text(CaptionOf(_option));
    _choice->Options(_option.Choices);
    Control()->Active(true);
    ShowValue();

    _toggle->OnValueChanged.Add({this, [this](bool isOn) { Set(isOn ? "True" : "False"); }});
    _choice->OnValueChanged.Add({this, [this](int index) { Set(_option.Choices.at(index)); }});
    _field->OnValueChanged.Add({this, &DebugOptionRow::Typed});
    if (const DebugOption* utility = Debugger::Current().FindOption(_option.Utility)) {
        _run->GameObject()->Active(true);
        _run->OnClick.Add(utility->Run);
    }
}

Ref<SceneObject> DebugOptionRow::Control() const {
    if (!_option.Set) return _value->GameObject();
    if (_option.What == DebugOption::Kind::Toggle) return _toggle->GameObject();
    return _option.What == DebugOption::Kind::Choice ? _choice->GameObject() : _field->GameObject();
}

void DebugOptionRow::ShowValue() {
    if (!_option.Get) return;
    const std::string value = _option.Get();
    // _shownValue starts without a value, so the first call gets through even with an empty text.
    // Later calls stop here until the text changes, which leaves a half-typed field alone.
    if (std::exchange(_shownValue, value) == value) return;

    _isShowing = true;
    _value->Text(value);
    _field->Text(value);
    _toggle->IsOn(value == "True");
    if (const auto chosen = std::ranges::find(_option.Choices, value); chosen != _option.Choices.end())
        _choice->SetValueQuietly(static_cast<int>(chosen - _option.Choices.begin()));
    _isShowing = false;
}

void DebugOptionRow::Typed(const std::string& text) {
    if (_option.What != DebugOption::Kind::Number) return Set(text);
    const std::optional<int> typed = ParseInteger(text);
    if (!typed) return;
    // The remainder goes before the clamp: with an increment of 5 and a range of 20 to 100, 17
    // becomes 15 and then 20. The max avoids a division by zero.
    double number = *typed - *typed % std::max(_option.Increment, 1);
    if (const auto range = _option.NumberRange) number = std::clamp(number, range->Minimum, range->Maximum);
    Set(std::to_string(static_cast<int>(number)));
}

void DebugOptionRow::Set(const std::string& value) {
    if (_isShowing) return;
    // Should the option refuse it, the next frame shows what it holds.
    _shownValue = value;
    _option.Set(value);
}

}  // namespace Engine
