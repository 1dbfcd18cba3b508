#include "online/school/screens/scroll_lists.h"

#include "engine/scenes/template.h"
#include "engine/ui/canvas.h"

float MyScrollView::ContentHeight() const { return Content() ? Content()->Rect().Height : 0; }

void MyScrollView::ScrollToPosition(ScrollPosition position) {
    Engine::Canvas::ForceLayout();
    if (position == ScrollPosition::ScrollToTop) ScrollToTop();
    else if (position == ScrollPosition::ScrollToBottom) ScrollToBottom();
    else if (position == ScrollPosition::ScrollToStored) ScrollToStored();
    Engine::Canvas::ForceLayout();
}

Engine::Task MyScrollView::ScrollToPosition() {
    co_await Engine::EndOfFrame();
    if (_onStartScrollPosition != ScrollPosition::ScrollToStored) ScrollToPosition(_onStartScrollPosition);
}

void MyScrollView::ScrollToStored() {
    constexpr float Glimpse = 30;
    const float view = RectTransform()->Rect().Height, hidden = ContentHeight() - view;
    if (hidden > 0) NormalizedPosition({0, std::clamp((_previousHeight + Glimpse - view) / hidden, 0.f, 1.f)});
}

void MyScrollView::EngineDisabled() {
    ScrollView::EngineDisabled();
    _onStartScrollPosition = ScrollPosition::Nothing;
}

const ScrollViewPopulater::Rows& ScrollViewPopulater::SpawnItems(const Engine::Ref<Engine::SceneObject>& rowTemplate,
                                                                 std::size_t count) {
    ClearScrollList();
    while (_spawnedItems.size() < count)
        _spawnedItems.push_back(Engine::Instantiate(rowTemplate, _spawnParent->Transform()));
    return _spawnedItems;
}

void ScrollViewPopulater::ClearScrollList() {
    for (const auto& row : std::exchange(_spawnedItems, {})) {
        if (!row) continue;
        // Out of the layout at once.
        row->Active(false);
        Engine::Destroy(row);
    }
}
