/*
 * Turns the application's log into rows of text, in the order of its entries.
 */
#include "game/day/session/export_save_information.h"

#include "engine/core/application.h"

namespace Tovrik::Wrenfold::ExportSaveInformation {

std::vector<std::vector<std::string>> CreateConsoleDump() {
    std::vector<std::vector<std::string>> dump;
    for (const Engine::LogEntry& entry : Engine::Application::Current().Log.Entries()) {
        dump.push_back({Engine::NameOf(entry.Level), entry.Text, entry.Context});
        // Rows differ in length: an entry that came once has three columns, one that came four
        // times has a fourth, "4".
        if (entry.Count > 1) dump.back().push_back(std::to_string(entry.Count));
    }
    return dump;
}

}  // namespace Tovrik::Wrenfold::ExportSaveInformation
