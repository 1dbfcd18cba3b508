/*
 * Collects the report's text and picture when the sheet opens, and writes them when the user
 * saves. Begin() keeps both in members, so what happens while the user types does not alter them.
 * Save() leaves the sheet open after a failure, while success and Cancel() both finish through
 * End().
 */
#include "engine/debugger/bug_report_sheet.h"

#include <fmt/core.h>

#include <fstream>

#include "engine/debugger/debugger.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/texture.h"
#include "engine/platform/platform.h"

namespace Engine {
namespace {

std::string ChannelsAndLog() {
    Debugger& debugger = Debugger::Current();
    debugger.Refresh(false);
    std::string text = Platform::Current().ProductName + " " + Platform::Current().Version + "\n";
    for (const std::string& channel : debugger.Channels()) {
        text += "\n# " + channel + "\n";
        // Private entries are left out here; the log below is added in full.
        for (const Debugger::InfoEntry& entry : debugger.EntriesOf(channel))
            if (!entry.IsPrivate) text += entry.Name + ": " + entry.Text() + "\n";
    }
    text += "\n# Log\n";
    for (const LogEntry& entry : Application::Current().Log.Entries())
        text += fmt::format("{} x{}: {} {}\n", NameOf(entry.Level), entry.Count, entry.Text, entry.Context);
    return text;
}

std::filesystem::path MakeReportFolder() {
    const std::filesystem::path& data = Application::Current().Settings().DataFolder;
    if (data.empty()) throw std::runtime_error("the game has no data folder");
    for (int number = 1;; ++number) {
        const std::filesystem::path folder = data / "BugReports" / fmt::format("{:03}", number);
        // create_directories gives false for a folder that exists, so the first free number is
        // taken: with 001 and 003 present, it is 002.
        if (std::filesystem::create_directories(folder)) return folder;
    }
}

}  // namespace

void BugReportSheet::Begin(Callback<void(bool)> onDone, bool takeScreenshot, const std::string& description) {
    _onDone = std::move(onDone);
    _state = ChannelsAndLog();
    if (takeScreenshot) {
        // The sheet is switched off so that it does not appear in its own picture.
        GameObject()->Active(false);
        _screenshot = std::make_shared<Texture>(Drawing::Current().FinishedPicture());
        GameObject()->Active(true);
    }
    _description->Text(description);
    _description->Select();
}

void BugReportSheet::Save() {
    try {
        LogInformation("The bug report is in " + Write().string());
    } catch (const std::exception& failure) {
        // Returning before End() keeps the sheet and its text for another try, which gets a new
        // folder.
        return _status->Text(fmt::format("The report could not be written: {}", failure.what()));
    }
    End(true);
}

std::filesystem::path BugReportSheet::Write() const {
    const std::filesystem::path folder = MakeReportFolder();
    std::ofstream file(folder / "report.txt");
    // The flush matters: without it a full disk might show only when the file closes, after the
    // check below.
    file << _description->Text() << "\n\n" << _state << std::flush;
    if (!file || (_screenshot && !_screenshot->SavePng(folder / "picture.png")))
        throw std::runtime_error(folder.string() + " takes no more");
    return folder;
}

void BugReportSheet::End(bool wasWritten) {
    Destroy(GameObject());
    std::exchange(_onDone, {})(wasWritten);
}

}  // namespace Engine
