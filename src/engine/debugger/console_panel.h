#pragma once

#include <deque>

#include "engine/core/component.h"
#include "engine/ui/controls/text_input.h"
#include "engine/ui/events/key_event.h"
#include "engine/ui/label.h"

namespace Engine {

/// The face of the `Console`. Return runs the line, Tab takes the first suggestion, Up and Down go through earlier
/// lines, Escape closes it.
class ConsolePanel : public Component, public IKeyStroke {
  public:
    void KeyStruck(KeyEvent& event) override;
    void EngineCreated() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Input", &ConsolePanel::_input)
            .Field("Output", &ConsolePanel::_output)
            .Field("Suggestions", &ConsolePanel::_suggestionList);
    }

  private:
    void Submit(std::string line);
    void Print(std::string_view text);
    void Suggest(const std::string& typed);
    /// Into the field, to go on typing behind it.
    void Take(std::string line);
    void Recall(int step);

    Ref<TextInput> _input;
    Ref<Label> _output;
    Ref<SceneObject> _suggestionList;

    std::deque<std::string> _printed;
    std::vector<std::string> _history, _suggestedLines;
    /// In the history; its size while a new line is written.
    int _recalled = 0;
    bool _isRunning = false;
};

}  // namespace Engine
