#pragma once

#include "engine/core/component.h"
#include "engine/debugger/debugger.h"

/// Lets a button of a scene open the debugger's sheet for bug reports.
class ActivateBugReporter : public Engine::Component {
  public:
    /// Before the picture is taken, and when the sheet closes.
    Engine::CallbackList<void()> preBugReportEvent, postBugReportEvent;

    void ShowBugPanel() { Engine::Debugger::Current().ShowBugReportSheet(); }
    void ShowBugPanelWithEvents() {
        preBugReportEvent();
        Engine::Debugger::Current().ShowBugReportSheet({this, &ActivateBugReporter::PostBugReportSheet});
    }
    void PostBugReportSheet(bool /*success*/) { postBugReportEvent(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("preBugReportEvent", &ActivateBugReporter::preBugReportEvent)
            .Field("postBugReportEvent", &ActivateBugReporter::postBugReportEvent)
            .Operation("ShowBugPanel", &ActivateBugReporter::ShowBugPanel)
            .Operation("ShowBugPanelWithEvents", &ActivateBugReporter::ShowBugPanelWithEvents);
    }
};
