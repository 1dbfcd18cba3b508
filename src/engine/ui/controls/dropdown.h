#pragma once

#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "engine/ui/controls/selectable.h"

namespace Engine {

class Label;
class SceneObject;

/// Shows one of several texts, and all of them to choose from while it is open.
class Dropdown : public Selectable, public IPointerClick {
  public:
    const std::vector<std::string>& Options() const { return _options; }
    /// Keeps the value where there still is such an option.
    void Options(std::vector<std::string> options);

    /// The number of the chosen option, from 0. Tells the listeners when it changes.
    int Value() const { return _value; }
    void Value(int value);
    void SetValueQuietly(int value);
    CallbackList<void(int)> OnValueChanged;

    Ref<Label> Caption() const { return _caption; }
    void Caption(Ref<Label> caption);
    /// What opens: an element that is kept switched off, and copied in front of everything else. Its first toggle
    /// becomes the rows.
    Ref<SceneObject> List() const { return _list; }
    void List(Ref<SceneObject> list);

    bool IsOpen() const { return _opened != nullptr; }
    void Open();
    void Close();

    void PointerClicked(const PointerEvent& event) override;
    void EngineEnabled() override;
    void EngineFrame() override;
    void EngineDisabled() override;
    void EngineFieldsChanged() override;

    template <class Type>
    static void Describe(Type& type) {
        Selectable::Describe(type);
        type.Field("Options", &Dropdown::_options)
            .Field("Value", &Dropdown::_value)
            .Field("Caption", &Dropdown::_caption)
            .Field("List", &Dropdown::_list)
            .Field("OnValueChanged", &Dropdown::OnValueChanged)
            .template Operation<void(int)>("Value", &Dropdown::Value)
            .Operation("Open", &Dropdown::Open)
            .Operation("Close", &Dropdown::Close);
    }

  protected:
    void Submitted() override { Open(); }

  private:
    /// One of the rows was switched.
    void Choose(int value, bool isOn);
    void FillRows(const SceneObject& list);
    /// Gives the list its height, and a place below or above where all of it is seen.
    void Fit(Engine::RectTransform& list) const;

    std::vector<std::string> _options;
    int _value = 0;
    Ref<Label> _caption;
    Ref<SceneObject> _list;
    /// Lies over the whole canvas, and holds the list.
    Ref<SceneObject> _opened;
    /// Of its own place when it opened.
    std::uint64_t _openedVersion = 0;
};

}  // namespace Engine
