/*
 * Keeps the game's debug options and information channels, and opens and closes the two screens
 * that present them. Options are stored in the order they were added and handed out as filtered,
 * sorted copies. Channels are filled on demand: Refresh runs the registered fillers, which call
 * AddEntry, and EntriesOf then returns the result. The panel and the report sheet replace each
 * other, and Events lets F12 switch the panel only while no sheet is open.
 */
#include "engine/debugger/debugger.h"

#include "engine/core/guard.h"
#include "engine/core/scene.h"
#include "engine/debugger/bug_report_sheet.h"
#include "engine/debugger/console_panel.h"
#include "engine/debugger/debug_option_row.h"
#include "engine/debugger/debugger_panel.h"
#include "engine/input/input.h"
#include "engine/scenes/template.h"
#include "engine/types/type_builder.h"

namespace Engine {
namespace {

// A screen whose destruction has begun counts as closed, so Show can open a new one right after
// Hide.
bool IsOpen(const Ref<SceneObject>& screen) { return screen && !screen->IsBeingDestroyed(); }

/// None, and reported, in a game without that template.
Ref<SceneObject> OpenScreen(const std::string& path) {
    const Ref<SceneObject> screen = Instantiate(LoadTemplate(path));
    if (screen) KeepAcrossLoads(screen);
    else LogError("The debugger lacks its template \"" + path + "\"");
    return screen;
}

}  // namespace

void RegisterDebugger() {
    Register<DebuggerPanel, DebugOptionRow, BugReportSheet, ConsolePanel>();
    Debugger::Current();
}

// The value comes from a callback of the game, so a std::exception becomes the shown text;
// anything else that is thrown passes through.
std::string Debugger::InfoEntry::Text() const {
    try {
        return Value();
    } catch (const std::exception& failure) {
        return failure.what();
    }
}

void Debugger::AddOptions(std::vector<DebugOption> options) {
    std::ranges::move(options, std::back_inserter(_options));
}

// The first option of that name wins. The pointer leads into _options, so it must not be kept
// across AddOptions, which may move the elements.
const DebugOption* Debugger::FindOption(std::string_view name) const {
    const auto found = std::ranges::find(_options, name, &DebugOption::Name);
    return found != _options.end() ? &*found : nullptr;
}

std::vector<std::string> Debugger::Categories() const {
    std::vector<std::string> categories;
    for (const DebugOption& option : _options)
        if (!option.IsHidden && std::ranges::count(categories, option.Category) == 0)
            categories.push_back(option.Category);
    return categories;
}

std::vector<DebugOption> Debugger::OptionsOf(std::string_view category) const {
    std::vector<DebugOption> listed;
    for (const DebugOption& option : _options)
        if (!option.IsHidden && option.Category == category) listed.push_back(option);
    // Stable, so priorities 0, -1, 0 come out as the second, the first and the third option.
    std::ranges::stable_sort(listed, {}, &DebugOption::SortPriority);
    return listed;
}

void Debugger::RegisterFiller(Filler filler, const std::string& channel) {
    // A later filler for the same channel is dropped. The lookup creates the channel if there is
    // none yet, so it is listed even before it has entries.
    if (Filler& fill = _channels[channel].Fill; !fill) fill = std::move(filler);
}

void Debugger::AddEntry(InfoEntry entry, const std::string& channel) {
    _channels[channel].Entries.push_back(std::move(entry));
}

void Debugger::Refresh(bool prettyPrint) {
    // All are emptied first: a filler may add to another channel than its own.
    std::vector<Filler> fillers;
    for (auto& [name, channel] : _channels) {
        // A channel without a filler keeps its entries, since nothing would add them again.
        if (!channel.Fill) continue;
        channel.Entries.clear();
        // Copied out, because a filler may add a channel to _channels, which must not happen while
        // the loop walks through it.
        fillers.push_back(channel.Fill);
    }
    for (const Filler& fill : fillers) Guard(nullptr, "a channel of the debugger", [&] { fill(prettyPrint); });
}

std::vector<std::string> Debugger::Channels() const {
    std::vector<std::string> names;
    for (const auto& [name, channel] : _channels) names.push_back(name);
    return names;
}

std::vector<Debugger::InfoEntry> Debugger::EntriesOf(std::string_view channel) const {
    // Looked up with find, so that asking for an unknown channel does not create it.
    const auto found = _channels.find(channel);
    return found != _channels.end() ? found->second.Entries : std::vector<InfoEntry>();
}

void Debugger::Show() {
    if (!IsVisible()) _panel = OpenScreen("Debugger/Debugger");
}

void Debugger::Hide() { Destroy(_panel); }

bool Debugger::IsVisible() const { return IsOpen(_panel); }

void Debugger::ShowBugReportSheet(Callback<void(bool)> onDone, bool takeScreenshot, const std::string& description) {
    if (IsReportSheetVisible()) return onDone(false);
    Hide();
    _sheet = OpenScreen("Debugger/BugReport");
    if (_sheet) _sheet->GetComponent<BugReportSheet>()->Begin(std::move(onDone), takeScreenshot, description);
    else onDone(false);
}

bool Debugger::IsReportSheetVisible() const { return IsOpen(_sheet); }

void Debugger::Events() {
    if (HasKey && RunState<Input>().KeyDown(Key::F12) && !IsReportSheetVisible()) IsVisible() ? Hide() : Show();
}

}  // namespace Engine
