#pragma once

#include "engine/core/component.h"
#include "engine/debugger/debugger.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/label.h"

namespace Engine {

/// The debugger's screen: tabs for its pages, buttons for the groups of a page, and the rows of one group.
class DebuggerPanel : public Component {
  public:
    void EngineCreated() override;
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Tabs", &DebuggerPanel::_tabs)
            .Field("Groups", &DebuggerPanel::_groups)
            .Field("Rows", &DebuggerPanel::_rows)
            .Field("View", &DebuggerPanel::_view);
    }

  private:
    using Page = Debugger::Place::Page;

    void ShowPage(Page page);
    /// Makes `chosen` the first of them where it is none.
    void ListGroups(const std::vector<std::string>& names, std::string& chosen);
    void ListOptions(const std::string& category);
    void ListInfo(const std::string& channel);
    void ListLog();
    void ShowInfoValues();

    Ref<SceneObject> _tabs, _groups, _rows;
    Ref<ScrollView> _view;

    std::vector<std::pair<Debugger::InfoEntry, Ref<Label>>> _infoLines;
    bool _isLogStale = false;
    double _nextUpdate = 0;
};

}  // namespace Engine
