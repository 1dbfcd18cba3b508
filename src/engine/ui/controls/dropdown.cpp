/*
 * Opens a copy of a switched-off list on a cover over the whole canvas, and turns the row that is
 * picked into the new value. `Open` builds the cover, copies the list, fills its rows and then
 * fits its height and place; `_opened` holds the cover until `Close` destroys it with everything
 * below. A row reports to `Choose`, which closes the list and sets the value. All changes of the
 * value through methods go through `SetValueQuietly`, which keeps it in range and the caption in
 * step.
 */
#include "engine/ui/controls/dropdown.h"

#include <algorithm>

#include "engine/core/scene_object.h"
#include "engine/scenes/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/events/screen_point.h"
#include "engine/ui/image.h"
#include "engine/ui/interface.h"
#include "engine/ui/label.h"
#include "engine/ui/show_as_written.h"

namespace Engine {
namespace {

/// Behind an open list, over everything else: a click there closes it, and so does Escape.
class DropdownCover : public Component, public IPointerClick, public IKeyStroke {
  public:
    Ref<Dropdown> Owner;

    void PointerClicked(const PointerEvent& event) override {
        // Only a hit on the cover itself closes, not one on the list that hangs below it.
        if (Owner && event.Hit == GameObject()) Owner->Close();
    }
    void KeyStruck(KeyEvent& event) override {
        if (!Owner || event.IsUsed || event.Stroke.Key != Key::Escape) return;
        event.IsUsed = true;
        Owner->Close();
    }
};

}  // namespace

void Dropdown::Options(std::vector<std::string> options) {
    _options = std::move(options);
    // Rows of an open list carry indexes into the old options, so it must not stay open.
    Close();
    SetValueQuietly(_value);
}

void Dropdown::Value(int value) {
    const int before = _value;
    SetValueQuietly(value);
    // Compared after clamping: with three options and a value of 2, setting 9 gives 2 again and
    // tells nobody.
    if (_value != before) OnValueChanged(_value);
}

void Dropdown::SetValueQuietly(int value) {
    // Without options the value is 0, which is then no valid index; hence the separate case for
    // the caption.
    _value = std::clamp(value, 0, std::max(int(_options.size()) - 1, 0));
    if (_caption) ShowAsWritten(*_caption, _options.empty() ? "" : _options[std::size_t(_value)]);
}

void Dropdown::Caption(Ref<Label> caption) {
    _caption = caption;
    SetValueQuietly(_value);
}

void Dropdown::List(Ref<SceneObject> list) {
    _list = list;
    if (_list) _list->Active(false);
}

void Dropdown::Open() {
    const Ref<Canvas> canvas = Canvas::Of(*GameObject());
    if (_opened || !_list || _options.empty() || !canvas) return;
    _opened = SceneObject::CreateRect("Open list", canvas->Transform());
    const Ref<Engine::RectTransform> cover = _opened->RectTransform();
    cover->AnchorMin({0, 0});
    cover->AnchorMax({1, 1});
    cover->SizeDelta({});
    _opened->AddComponent<Image>()->Color({});
    _opened->AddComponent<DropdownCover>()->Owner = this;

    const Ref<SceneObject> list = Instantiate(_list, _list->Transform()->Parent());
    const Ref<Engine::RectTransform> rect = list->RectTransform();
    // Size and position are read while the copy still hangs where the original does, then restored
    // below the cover. Joining the anchors in between makes the size independent of the cover's.
    const Vector2 size = rect->Rect().Size();
    const Vector3 position = rect->Position();
    rect->Parent(cover);
    rect->AnchorMax(rect->AnchorMin());
    rect->Size(size);
    rect->Position(position);
    list->Active(true);
    FillRows(*list);
    Fit(*rect);
    _openedVersion = Transform()->Version();
}

void Dropdown::Close() {
    if (!_opened) return;
    const Ref<SceneObject> selected = Interface::Current().Selection.Selected();
    // Has to be asked before the list is destroyed; afterwards the selection could no longer be
    // traced to it.
    const bool hadKeyboard = selected && selected->Transform()->IsChildOf(*_opened->Transform());
    Destroy(std::exchange(_opened, nullptr));
    if (hadKeyboard) Select();
}

void Dropdown::PointerClicked(const PointerEvent&) {
    if (IsInteractable()) Open();
}

void Dropdown::EngineEnabled() {
    Selectable::EngineEnabled();
    // A list set through its described field has not passed the setter, so it is switched off
    // here.
    List(_list);
    SetValueQuietly(_value);
}

void Dropdown::EngineFrame() {
    // The list cannot stay where it is when this moves or the window gets another size.
    if (_opened && Transform()->Version() != _openedVersion) Close();
}

void Dropdown::EngineDisabled() {
    Close();
    Selectable::EngineDisabled();
}

void Dropdown::EngineFieldsChanged() {
    Selectable::EngineFieldsChanged();
    SetValueQuietly(_value);
}

// The switch's state is ignored, so picking the row that is already on closes the list as well.
// Listeners of the value run after closing.
void Dropdown::Choose(int value, bool) {
    Close();
    Value(value);
}

void Dropdown::FillRows(const SceneObject& list) {
    const Ref<Toggle> pattern = list.GetComponentInChildren<Toggle>();
    if (!pattern) return;
    // The pattern serves as the first row, so three options need two copies. `Open` has already
    // ruled out zero options.
    std::vector<Ref<Toggle>> rows = {pattern};
    while (rows.size() < _options.size())
        rows.push_back(Instantiate(pattern->GameObject(), pattern->Transform()->Parent())->GetComponent<Toggle>());
    for (int i = 0; i < int(rows.size()); ++i) {
        if (const Ref<Label> label = rows[i]->GameObject()->GetComponentInChildren<Label>())
            ShowAsWritten(*label, _options[i]);
        // So that a play can choose it.
        rows[i]->GameObject()->Name(_options[i]);
        // Set before the listener is added, or marking the current row would already call
        // `Choose`.
        rows[i]->IsOn(i == _value);
        rows[i]->OnValueChanged.Add({this, &Dropdown::Choose, i});
    }
    // New rows have no final places until laid out, and both the scrolling below and `Fit` depend
    // on them.
    Canvas::ForceLayout();
    if (const Ref<ScrollView> view = rows[_value]->GameObject()->GetComponentInParent<ScrollView>())
        view->Show(*rows[_value]->RectTransform());
    rows[_value]->Select();
}

void Dropdown::Fit(Engine::RectTransform& list) const {
    const Ref<ScrollView> view = list.GameObject()->GetComponentInChildren<ScrollView>();
    if (view && view->Content()) {
        // A view of 300 with content of 120 has 180 to spare, and the list shrinks by that. Longer
        // content keeps the height and scrolls.
        const float spare = view->RectTransform()->Rect().Height - view->Content()->Rect().Height;
        if (spare > 0) list.Size(list.Rect().Size() - Vector2{0, spare});
    }
    const Engine::RectTransform& cover = *_opened->RectTransform();
    const Rect room = cover.Rect(), own = AreaIn(cover, *RectTransform()), area = AreaIn(cover, list);
    // The bottom edge the list would have above, with the same gap as below. If this control spans
    // 40 to 70 and the list -60 to 40, it is 70 + 40 - 40 = 70. In a room from 0 to 600 the list
    // moves up by 130; when it fits neither way, it stays.
    const float above = own.Top() + own.Y - area.Top();
    if (area.Y < room.Y && above + area.Height <= room.Top())
        list.AnchoredPosition(list.AnchoredPosition() + Vector2{0, above - area.Y});
}

}  // namespace Engine
