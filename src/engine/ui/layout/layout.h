#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/text/text_style.h"
#include "engine/ui/layout/layout_roles.h"

namespace Engine {

/// What a layout does to the width or height of its elements.
enum class LayoutSize {
    Kept,
    /// As large as they would like to be; see `IMeasured`.
    Preferred,
    /// The same, and then all the room there is: along the line they share what is left over, or lacking.
    Stretched
};

/// Free space inside an element's edges.
struct Padding {
    float Left = 0, Bottom = 0, Right = 0, Top = 0;
    Vector2 Size() const { return {Left + Right, Bottom + Top}; }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Left", &Padding::Left)
            .Field("Bottom", &Padding::Bottom)
            .Field("Right", &Padding::Right)
            .Field("Top", &Padding::Top);
    }
    friend constexpr bool operator==(const Padding&, const Padding&) = default;
};

/// Says how a layout shall treat an element.
class LayoutElement : public Component {
  public:
    /// Layouts leave it where it is.
    bool Ignored() const { return _ignored; }
    void Ignored(bool ignored);
    /// Instead of what the element itself would like; 0 leaves it to that.
    Vector2 PreferredSize() const { return _preferredSize; }
    void PreferredSize(Vector2 size);

    /// What the element on this object would like, in that width.
    static Vector2 PreferredSizeOf(const SceneObject& object, float width);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Ignored", &LayoutElement::_ignored).Field("PreferredSize", &LayoutElement::_preferredSize);
    }

  private:
    bool _ignored = false;
    Vector2 _preferredSize;
};

/// Arranges the active elements right below its own, in their order.
class Layout : public Component, public ILayout, public virtual IMeasured {
  public:
    Engine::Padding Padding() const { return _padding; }
    void Padding(Engine::Padding padding) { Change(_padding, padding); }
    /// Between neighbours, across and down.
    Vector2 Spacing() const { return _spacing; }
    void Spacing(Vector2 spacing) { Change(_spacing, spacing); }
    /// Where the elements are when there is more room than they take.
    HorizontalAlignment Horizontal() const { return _horizontal; }
    void Horizontal(HorizontalAlignment alignment) { Change(_horizontal, alignment); }
    VerticalAlignment Vertical() const { return _vertical; }
    void Vertical(VerticalAlignment alignment) { Change(_vertical, alignment); }
    /// Makes its own element just as wide or high as what it holds.
    bool FitsWidth() const { return _fitsWidth; }
    void FitsWidth(bool fits) { Change(_fitsWidth, fits); }
    bool FitsHeight() const { return _fitsHeight; }
    void FitsHeight(bool fits) { Change(_fitsHeight, fits); }

    void Arrange() override;
    Vector2 PreferredSize(float width) const override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Padding", &Layout::_padding)
            .Field("Spacing", &Layout::_spacing)
            .Field("Horizontal", &Layout::_horizontal)
            .Field("Vertical", &Layout::_vertical)
            .Field("FitsWidth", &Layout::_fitsWidth)
            .Field("FitsHeight", &Layout::_fitsHeight);
    }

  protected:
    struct Item {
        SceneObject* Object;
        /// From the upper left, downwards.
        Vector2 Corner, Size;
    };
    /// Gives each item its place and size, and what all take up together. A side of `room` that is not above 0 has no
    /// bounds.
    virtual Vector2 Place(std::vector<Item>& items, Vector2 room) const = 0;

    template <class T>
    static void Change(T& value, std::type_identity_t<T> next) {
        if (value == next) return;
        value = next;
        PictureChanged();
    }
    /// How much of the free room is on the left, and above.
    Vector2 Alignment() const;

  private:
    std::vector<Item> Items() const;

    Engine::Padding _padding;
    Vector2 _spacing;
    HorizontalAlignment _horizontal = HorizontalAlignment::Left;
    VerticalAlignment _vertical = VerticalAlignment::Top;
    bool _fitsWidth = false, _fitsHeight = false;
};

/// One after the other; derive a row or a column from it.
class LineLayout : public Layout {
  public:
    LayoutSize Widths() const { return _widths; }
    void Widths(LayoutSize widths) { Change(_widths, widths); }
    LayoutSize Heights() const { return _heights; }
    void Heights(LayoutSize heights) { Change(_heights, heights); }

    template <class Type>
    static void Describe(Type& type) {
        Layout::Describe(type);
        type.Field("Widths", &LineLayout::_widths).Field("Heights", &LineLayout::_heights);
    }

  protected:
    explicit LineLayout(bool isRow) : _isRow(isRow) {}
    Vector2 Place(std::vector<Item>& items, Vector2 room) const override;

  private:
    bool _isRow;
    LayoutSize _widths = LayoutSize::Kept, _heights = LayoutSize::Kept;
};

/// From left to right.
class RowLayout : public LineLayout {
  public:
    RowLayout() : LineLayout(true) {}
    template <class Type>
    static void Describe(Type& type) {
        LineLayout::Describe(type);
    }
};

/// From the top down.
class ColumnLayout : public LineLayout {
  public:
    ColumnLayout() : LineLayout(false) {}
    template <class Type>
    static void Describe(Type& type) {
        LineLayout::Describe(type);
    }
};

/// Row by row, in cells of one size.
class GridLayout : public Layout {
  public:
    Vector2 CellSize() const { return _cellSize; }
    void CellSize(Vector2 size) { Change(_cellSize, size); }
    /// 0 is as many as there is room for.
    int Columns() const { return _columns; }
    void Columns(int columns) { Change(_columns, columns); }

    template <class Type>
    static void Describe(Type& type) {
        Layout::Describe(type);
        type.Field("CellSize", &GridLayout::_cellSize).Field("Columns", &GridLayout::_columns);
    }

  protected:
    Vector2 Place(std::vector<Item>& items, Vector2 room) const override;

  private:
    Vector2 _cellSize{100, 100};
    int _columns = 0;
};

}  // namespace Engine
