#pragma once

#include "engine/core/component.h"
#include "engine/debugger/debug_option.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/text_input.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"

namespace Engine {

/// Shows the value of one option with the control of its kind, and follows it while the game runs.
class DebugOptionRow : public Component {
  public:
    /// "Unlock All Navigation"
    static std::string CaptionOf(const DebugOption& option);

    void Show(DebugOption option);

    void EngineFrame() override { ShowValue(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Caption", &DebugOptionRow::_caption)
            .Field("Value", &DebugOptionRow::_value)
            .Field("Toggle", &DebugOptionRow::_toggle)
            .Field("Field", &DebugOptionRow::_field)
            .Field("Choice", &DebugOptionRow::_choice)
            .Field("Run", &DebugOptionRow::_run);
    }

  private:
    Ref<SceneObject> Control() const;
    void ShowValue();
    void Typed(const std::string& text);
    void Set(const std::string& value);

    Ref<Label> _caption, _value;
    Ref<Toggle> _toggle;
    Ref<TextInput> _field;
    Ref<Dropdown> _choice;
    Ref<Button> _run;

    DebugOption _option;
    std::optional<std::string> _shownValue;
    /// The controls also tell of changes that come from here.
    bool _isShowing = false;
};

}  // namespace Engine
