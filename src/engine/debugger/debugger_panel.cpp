/*
 * Fills the debugger's screen with the page that was last open and keeps its values current.
 * ShowPage is the centre: tabs and group buttons both lead to it, and it empties the lists and
 * builds them anew. The chosen page, category and channel live in the debugger's LastPlace, so
 * they outlast the panel. EngineFrame refreshes information values and a stale log at a fixed
 * interval.
 */
#include "engine/debugger/debugger_panel.h"

#include <fmt/core.h>

#include "engine/debugger/debug_option_row.h"
#include "engine/debugger/debugger_elements.h"
#include "engine/scenes/template.h"

namespace Engine {
namespace {

constexpr double SecondsBetweenUpdates = 0.25;
constexpr std::size_t LogLinesShown = 80, LogLineLength = 600;
constexpr Color WarningColor = {0.96f, 0.8f, 0.4f, 1}, ErrorColor = {1, 0.55f, 0.5f, 1};

}  // namespace

void DebuggerPanel::EngineCreated() {
    // The order must match the values of Page, because ShowPage compares a tab's index with the
    // page's number. Report and Close follow at indices 3 and 4, which no page has.
    for (const auto& [name, page] : {std::pair{"Options", Page::Options}, {"Info", Page::Info}, {"Log", Page::Log}})
        DebuggerElements::AddButton(_tabs, name, name, {this, &DebuggerPanel::ShowPage, page});
    DebuggerElements::AddButton(_tabs, "Report", "Report", [] { Debugger::Current().ShowBugReportSheet(); });
    DebuggerElements::AddButton(_tabs, "Close", "Close", [] { Debugger::Current().Hide(); });
    // A message only sets the flag. The list is rebuilt at the next update, so a burst of messages
    // costs one rebuild instead of one for each.
    Application::Current().Log.MessageReceived.Add({this, [this](const LogEntry&) { _isLogStale = true; }});
    ShowPage(Debugger::Current().LastPlace.Shown);
}

void DebuggerPanel::EngineFrame() {
    const double now = Application::Current().Clock.RealTime();
    if (now < _nextUpdate) return;
    _nextUpdate = now + SecondsBetweenUpdates;
    ShowInfoValues();
    if (_isLogStale && Debugger::Current().LastPlace.Shown == Page::Log) ListLog();
}

void DebuggerPanel::ShowPage(Page page) {
    Debugger& debugger = Debugger::Current();
    Debugger::Place& place = debugger.LastPlace;
    place.Shown = page;
    for (std::size_t tab = 0; tab < _tabs->Transform()->ChildCount(); ++tab)
        DebuggerElements::MarkChosen(*_tabs->Transform()->Child(tab)->GameObject(), tab == std::size_t(page));
    DebuggerElements::Clear(_groups);
    DebuggerElements::Clear(_rows);
    // The labels in here went with the rows, so ShowInfoValues must not find them any more.
    _infoLines.clear();
    _view->Stop();
    _view->Content()->AnchoredPosition({});

    if (page == Page::Options) {
        // ListGroups comes first, as it may replace a category that no longer exists; ListOptions
        // then reads the corrected one.
        ListGroups(debugger.Categories(), place.Category);
        ListOptions(place.Category);
    } else if (page == Page::Info) {
        // Before the channels are read, since a filler may add new ones.
        debugger.Refresh();
        ListGroups(debugger.Channels(), place.Channel);
        ListInfo(place.Channel);
    } else {
        ListLog();
    }
}

void DebuggerPanel::ListGroups(const std::vector<std::string>& names, std::string& chosen) {
    if (!names.empty() && std::ranges::count(names, chosen) == 0) chosen = names.front();
    for (const std::string& name : names) {
        // The name is copied because the list belongs to the caller. `chosen` is held by
        // reference, so it must outlive the button; ShowPage passes strings of LastPlace.
        const auto choose = [this, name, &chosen] {
            chosen = name;
            ShowPage(Debugger::Current().LastPlace.Shown);
        };
        // The object's name gets no blanks, while the text on the button keeps them: "My Group" is
        // named "MyGroup".
        std::string oneWord = name;
        std::erase(oneWord, ' ');
        DebuggerElements::MarkChosen(*DebuggerElements::AddButton(_groups, oneWord, name, {this, choose}),
                                     name == chosen);
    }
}

void DebuggerPanel::ListOptions(const std::string& category) {
    for (DebugOption& option : Debugger::Current().OptionsOf(category)) {
        if (option.What == DebugOption::Kind::Action)
            DebuggerElements::AddButton(_rows, option.Name, DebugOptionRow::CaptionOf(option), option.Run);
        else
            Instantiate(LoadTemplate("Debugger/Option"), _rows->Transform())
                ->GetComponent<DebugOptionRow>()
                ->Show(std::move(option));
    }
}

void DebuggerPanel::ListInfo(const std::string& channel) {
    // The entry is kept beside its label so that its value can be asked for again at each update.
    for (Debugger::InfoEntry& entry : Debugger::Current().EntriesOf(channel))
        _infoLines.emplace_back(std::move(entry), DebuggerElements::AddLine(_rows)->GetComponent<Label>());
    if (_infoLines.empty()) DebuggerElements::AddLine(_rows)->GetComponent<Label>()->Text("Nothing to show.");
    ShowInfoValues();
}

void DebuggerPanel::ShowInfoValues() {
    for (const auto& [entry, label] : _infoLines) label->Text("<b>" + entry.Name + ":</b> " + entry.Text());
}

/// The newest line first.
void DebuggerPanel::ListLog() {
    // Cleared before the rows are built, so a message that arrives meanwhile marks the list as
    // stale again.
    _isLogStale = false;
    DebuggerElements::Clear(_rows);
    const std::deque<LogEntry>& log = Application::Current().Log.Entries();
    // A copy, since a message logged while the rows are built would change the deque. With 200
    // entries it takes the last 80, with 12 all of them.
    const std::vector<LogEntry> newest(log.rbegin(), log.rbegin() + std::min(log.size(), LogLinesShown));
    for (const LogEntry& entry : newest) {
        const Ref<Label> label = DebuggerElements::AddLine(_rows)->GetComponent<Label>();
        // Set before the text, so that mark-up within a message is shown as it was written.
        label->RichText(false);
        label->Text(entry.Text.substr(0, LogLineLength) +
                    (entry.Count > 1 ? fmt::format(" ({} times)", entry.Count) : ""));
        if (entry.Level != LogLevel::Information)
            label->Color(entry.Level == LogLevel::Error ? ErrorColor : WarningColor);
    }
}

}  // namespace Engine
