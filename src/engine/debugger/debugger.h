#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/application.h"
#include "engine/core/ordered_map.h"
#include "engine/debugger/debug_option.h"

namespace Engine {

/// What F12 opens over the running game: options, information, the log and a sheet for bug reports. The game says what
/// there is to see; the looks are the templates of `content/Debugger`, which exist only while they are shown.
class Debugger : public FrameModule {
  public:
    struct InfoEntry {
        std::string Name;
        /// Asked each time that the entry is shown.
        std::function<std::string()> Value;
        /// Left out of bug reports.
        bool IsPrivate = false;

        /// What is thrown takes the value's place.
        std::string Text() const;
    };
    using Filler = std::function<void(bool prettyPrint)>;

    static Debugger& Current() { return Application::Current().Get<Debugger>(); }

    /// F12 does nothing for players.
    bool HasKey = true;

    void AddOptions(std::vector<DebugOption> options);
    /// Hidden ones too. None without one of that name.
    const DebugOption* FindOption(std::string_view name) const;
    /// Of the options that are listed, in the order of their first.
    std::vector<std::string> Categories() const;
    /// As they are listed.
    std::vector<DebugOption> OptionsOf(std::string_view category) const;

    /// A channel keeps its first filler, for the whole run.
    void RegisterFiller(Filler filler, const std::string& channel);
    void AddEntry(InfoEntry entry, const std::string& channel);
    /// Empties all channels and calls their fillers. Pretty print allows mark-up.
    void Refresh(bool prettyPrint = true);
    std::vector<std::string> Channels() const;
    std::vector<InfoEntry> EntriesOf(std::string_view channel) const;

    void Show();
    void Hide();
    bool IsVisible() const;

    /// In place of the panel. `onDone` is told whether a report was written.
    void ShowBugReportSheet(Callback<void(bool)> onDone = {}, bool takeScreenshot = true,
                            const std::string& description = {});
    bool IsReportSheetVisible() const;

    void Events() override;

    /// Where the panel opens again.
    struct Place {
        enum class Page { Options, Info, Log };
        Page Shown = Page::Options;
        std::string Category, Channel;
    } LastPlace;

  private:
    struct Channel {
        Filler Fill;
        std::vector<InfoEntry> Entries;
    };

    std::vector<DebugOption> _options;
    OrderedMap<std::string, Channel> _channels;
    Ref<SceneObject> _panel, _sheet;
};

void RegisterDebugger();

}  // namespace Engine
