#pragma once

#include "engine/core/component.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout/layout.h"

// Components for scenes that try out layout and drawing.

/// Scrolls a list so that one of its rows comes to the top.
class TestAlignment : public Engine::Component {
  public:
    Engine::Ref<Engine::ScrollView> scrollView;
    Engine::Ref<Engine::RectTransform> contentPanel, target;

    void Snap();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("scrollView", &TestAlignment::scrollView)
            .Field("contentPanel", &TestAlignment::contentPanel)
            .Field("target", &TestAlignment::target)
            .Operation("Snap", &TestAlignment::Snap);
    }
};

/// Gives a layout four empty elements to arrange, in place of those it has.
class TestArrange : public Engine::Component {
  public:
    Engine::Ref<Engine::Layout> ArrangeItemsControl;

    void EngineFirstFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("ArrangeItemsControl", &TestArrange::ArrangeItemsControl);
    }
};

/// Logs whether an animator's state is hashed with its layer's name or without.
class TestHash : public Engine::Component {
  public:
    void EngineFirstFrame() override;

    template <class Type>
    static void Describe(Type&) {}
};

class TestCompression : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};

class TestScale : public Engine::Component {
  public:
    void FullSize() { Transform()->LocalScale({1, 1, 1}); }
    void SmallSize() { Transform()->LocalScale({0.9f, 0.9f, 0.9f}); }

    template <class Type>
    static void Describe(Type& type) {
        type.Operation("FullSize", &TestScale::FullSize).Operation("SmallSize", &TestScale::SmallSize);
    }
};

/// Hides a sprite of the world while the element above it is faded out.
class TestSpriteRendering : public Engine::Component {
  public:
    void EngineCreated() override;
    void EngineEnabled() override { EngineFrame(); }
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type&) {}

  private:
    Engine::Ref<Engine::Graphic> _canvasRenderer;
    Engine::Ref<Engine::SpriteRenderer> _spriteRenderer;
};
