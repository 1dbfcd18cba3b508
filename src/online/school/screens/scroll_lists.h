#pragma once

#include "engine/ui/controls/scroll_view.h"
#include "framework/core/managed_behaviour.h"

/// A scroll view that can keep its place while rows are added at its top.
class MyScrollView : public Engine::ScrollView {
  public:
    enum class ScrollPosition { Nothing, ScrollToTop, ScrollToBottom, ScrollToStored };

    bool Dragging() const { return IsDragged(); }
    float DisplayNormalizedPosition() const { return NormalizedPosition().Y; }
    float ContentHeight() const;
    /// Before rows are added.
    void StoreHeight() { _previousHeight = ContentHeight(); }

    void ScrollToPosition(ScrollPosition position);
    /// To the end that it is to start at, once the frame's layout is done.
    Engine::Task ScrollToPosition();
    void ScrollToTop() { NormalizedPosition({0, 1}); }
    void ScrollToBottom() { NormalizedPosition({0, 0}); }
    /// To a little above what was the top.
    void ScrollToStored();

    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        ScrollView::Describe(type);
        type.Field("_onStartScrollPosition", &MyScrollView::_onStartScrollPosition)
            .Operation("ScrollToTop", &MyScrollView::ScrollToTop)
            .Operation("ScrollToBottom", &MyScrollView::ScrollToBottom);
    }

  private:
    ScrollPosition _onStartScrollPosition = ScrollPosition::Nothing;
    float _previousHeight = 0;
};

/// Makes and owns the rows of a list.
class ScrollViewPopulater : public Vantor::ManagedBehaviour {
  public:
    using Rows = std::vector<Engine::Ref<Engine::SceneObject>>;

    const Rows& SpawnedItems() const { return _spawnedItems; }
    /// In place of those that there were.
    const Rows& SpawnItems(const Engine::Ref<Engine::SceneObject>& rowTemplate, std::size_t count);
    void ClearScrollList();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_spawnParent", &ScrollViewPopulater::_spawnParent)
            .Operation("ClearScrollList", &ScrollViewPopulater::ClearScrollList);
    }

  private:
    Engine::Ref<Engine::SceneObject> _spawnParent;
    Rows _spawnedItems;
};
