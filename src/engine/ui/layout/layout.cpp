#include "engine/ui/layout/layout.h"

#include <algorithm>

#include "engine/core/scene_object.h"

namespace Engine {

void LayoutElement::Ignored(bool ignored) {
    _ignored = ignored;
    PictureChanged();
}

void LayoutElement::PreferredSize(Vector2 size) {
    _preferredSize = size;
    PictureChanged();
}

Vector2 LayoutElement::PreferredSizeOf(const SceneObject& object, float width) {
    const LayoutElement* element = object.GetComponent<LayoutElement>().Get();
    if (element && element->_preferredSize.X > 0) width = element->_preferredSize.X;
    // A picture behind other elements does not decide on their room.
    Ref<IMeasured> measured = object.GetComponent<Layout>();
    if (!measured) measured = object.GetComponent<IMeasured>();
    Vector2 size = measured ? measured->PreferredSize(width) : object.RectTransform()->Rect().Size();
    if (element && element->_preferredSize.X > 0) size.X = element->_preferredSize.X;
    if (element && element->_preferredSize.Y > 0) size.Y = element->_preferredSize.Y;
    return size;
}

void Layout::Arrange() {
    Engine::RectTransform& own = *RectTransform();
    Vector2 size = own.Rect().Size();
    if (_fitsWidth) size.X = PreferredSize(0).X;
    if (_fitsHeight) size.Y = PreferredSize(size.X).Y;
    if (_fitsWidth || _fitsHeight) own.Size(size);

    std::vector<Item> items = Items();
    const Vector2 room = size - _padding.Size(), used = Place(items, room), free = (room - used) * Alignment();
    for (const Item& item : items) {
        Engine::RectTransform& rect = *item.Object->RectTransform();
        const Vector2 corner = item.Corner + free + Vector2{_padding.Left, _padding.Top}, pivot = rect.Pivot();
        rect.AnchorMin({0, 1});
        rect.AnchorMax({0, 1});
        rect.SizeDelta(item.Size);
        rect.AnchoredPosition({corner.X + pivot.X * item.Size.X, -corner.Y - (1 - pivot.Y) * item.Size.Y});
    }
}

Vector2 Layout::PreferredSize(float width) const {
    std::vector<Item> items = Items();
    return Place(items, {width > 0 ? width - _padding.Size().X : 0, 0}) + _padding.Size();
}

Vector2 Layout::Alignment() const {
    const float left = _horizontal == HorizontalAlignment::Center ? 0.5f : _horizontal == HorizontalAlignment::Right;
    const float above = _vertical == VerticalAlignment::Middle ? 0.5f : _vertical == VerticalAlignment::Bottom;
    return {left, above};
}

std::vector<Layout::Item> Layout::Items() const {
    std::vector<Item> items;
    for (const Engine::Transform* child : Transform()->Children()) {
        SceneObject& object = *child->GameObject();
        if (!object.ActiveInHierarchy() || !object.RectTransform()) continue;
        const Ref<LayoutElement> element = object.GetComponent<LayoutElement>();
        if (!element || !element->Ignored()) items.push_back({&object, {}, object.RectTransform()->Rect().Size()});
    }
    return items;
}

Vector2 LineLayout::Place(std::vector<Item>& items, Vector2 room) const {
    const Vector2 spacing = Spacing();
    const float count = float(items.size()), gaps = std::max(count - 1, 0.0f) * (_isRow ? spacing.X : spacing.Y);
    // Along the line: what is left over, or lacking, is shared.
    auto stretch = [&](float Vector2::* side) {
        float used = gaps;
        for (const Item& item : items) used += item.Size.*side;
        if (!(room.*side > 0)) return;
        for (Item& item : items) item.Size.*side = std::max(item.Size.*side + (room.*side - used) / count, 0.0f);
    };
    auto fill = [&](float Vector2::* side) {
        if (room.*side > 0)
            for (Item& item : items) item.Size.*side = room.*side;
    };

    if (_widths != LayoutSize::Kept)
        for (Item& item : items) item.Size.X = LayoutElement::PreferredSizeOf(*item.Object, _isRow ? 0 : room.X).X;
    if (_widths == LayoutSize::Stretched) _isRow ? stretch(&Vector2::X) : fill(&Vector2::X);
    // A text is as high as its width makes it.
    if (_heights != LayoutSize::Kept)
        for (Item& item : items) item.Size.Y = LayoutElement::PreferredSizeOf(*item.Object, item.Size.X).Y;
    if (_heights == LayoutSize::Stretched) _isRow ? fill(&Vector2::Y) : stretch(&Vector2::Y);

    if (items.empty()) return {};
    Vector2 used;
    for (Item& item : items) {
        item.Corner = used;
        if (_isRow) used = {used.X + item.Size.X + spacing.X, std::max(used.Y, item.Size.Y)};
        else used = {std::max(used.X, item.Size.X), used.Y + item.Size.Y + spacing.Y};
    }
    // Across the line each is aligned by itself.
    for (Item& item : items) {
        if (_isRow) item.Corner.Y = (used.Y - item.Size.Y) * Alignment().Y;
        else item.Corner.X = (used.X - item.Size.X) * Alignment().X;
    }
    return used - (_isRow ? Vector2{spacing.X, 0} : Vector2{0, spacing.Y});
}

Vector2 GridLayout::Place(std::vector<Item>& items, Vector2 room) const {
    if (items.empty()) return {};
    const Vector2 step = _cellSize + Spacing();
    int columns = int(items.size());
    if (_columns > 0) columns = std::min(_columns, columns);
    else if (room.X > 0 && step.X > 0) columns = int(std::clamp((room.X + Spacing().X) / step.X, 1.f, float(columns)));
    for (int i = 0; i < int(items.size()); ++i) {
        items[i].Corner = step * Vector2{float(i % columns), float(i / columns)};
        items[i].Size = _cellSize;
    }
    const int rows = (int(items.size()) + columns - 1) / columns;
    return step * Vector2{float(columns), float(rows)} - Spacing();
}

}  // namespace Engine
