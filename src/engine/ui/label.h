#pragma once

#include <memory>
#include <string>

#include "engine/text/text_layout.h"
#include "engine/ui/graphic.h"

namespace Engine {

/// A text on a canvas, in any script and with mark-up; see `TextLayout`.
class Label : public Graphic {
  public:
    const std::string& Text() const { return _text; }
    void Text(std::string text) { Change(_text, std::move(text)); }
    /// None is the game's standard font.
    const std::shared_ptr<const Engine::Font>& Font() const { return _style.Font; }
    void Font(std::shared_ptr<const Engine::Font> font) { Change(_style.Font, std::move(font)); }
    float FontSize() const { return _style.Size; }
    void FontSize(float size) { Change(_style.Size, size); }
    Engine::FontStyle FontStyle() const { return _style.Style; }
    void FontStyle(Engine::FontStyle style) { Change(_style.Style, style); }
    HorizontalAlignment Horizontal() const { return _style.Horizontal; }
    void Horizontal(HorizontalAlignment alignment) { Change(_style.Horizontal, alignment); }
    VerticalAlignment Vertical() const { return _style.Vertical; }
    void Vertical(VerticalAlignment alignment) { Change(_style.Vertical, alignment); }
    /// Breaks lines at the element's edge.
    bool Wrap() const { return _style.Wrap; }
    void Wrap(bool wrap) { Change(_style.Wrap, wrap); }
    /// Takes the largest size between these at which the text fits the element.
    bool AutoSize() const { return _style.AutoSize; }
    void AutoSize(bool automatic) { Change(_style.AutoSize, automatic); }
    float MinFontSize() const { return _style.MinSize; }
    void MinFontSize(float size) { Change(_style.MinSize, size); }
    float MaxFontSize() const { return _style.MaxSize; }
    void MaxFontSize(float size) { Change(_style.MaxSize, size); }
    /// Without it mark-up is shown as it stands.
    bool RichText() const { return _style.RichText; }
    void RichText(bool rich) { Change(_style.RichText, rich); }
    bool RightToLeft() const { return _style.RightToLeft; }
    void RightToLeft(bool rightToLeft) { Change(_style.RightToLeft, rightToLeft); }
    bool Kerning() const { return _style.Kerning; }
    void Kerning(bool kerning) { Change(_style.Kerning, kerning); }

    static constexpr int All = TextLayout::All;
    /// Hides what comes after so many characters, mark-up not counted; nothing moves.
    int MaxVisibleCharacters() const { return _visibleCharacters; }
    void MaxVisibleCharacters(int count) { Change(_visibleCharacters, count); }
    int MaxVisibleLines() const { return _visibleLines; }
    void MaxVisibleLines(int count) { Change(_visibleLines, count); }

    /// Without mark-up.
    int CharacterCount() const { return Layout().CharacterCount(); }
    int LineCount() const { return Layout().LineCount(); }
    /// What the automatic size came to, or `FontSize`.
    float ShownFontSize() const { return Layout().FontSize(); }
    float PreferredWidth() const { return PreferredSize(0).X; }
    /// In the element's present width.
    float PreferredHeight() const;

    void Draw(Renderer& renderer, const Affine& place, Rect area) override;
    Vector2 PreferredSize(float width) const override { return Layout().PreferredSize(width); }

    template <class Type>
    static void Describe(Type& type) {
        Graphic::Describe(type);
        type.Field("Text", &Label::_text)
            .Fields(&Label::_style)
            .Field("MaxVisibleCharacters", &Label::_visibleCharacters)
            .Field("MaxVisibleLines", &Label::_visibleLines)
            .template Operation<void(std::string)>("Text", &Label::Text);
    }

  protected:
    /// In step with text, style and size.
    TextLayout& Layout() const;

  private:
    TextLayout& Layout(Vector2 size) const;

    std::string _text;
    TextStyle _style;
    int _visibleCharacters = All, _visibleLines = All;
    mutable TextLayout _layout;
};

}  // namespace Engine
