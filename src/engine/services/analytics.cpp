/*
 * Appends each event as one line of JSON to a file in the data folder, which is opened anew for
 * every event.
 */
#include "engine/services/analytics.h"

#include <fstream>

#include "engine/core/application.h"
#include "engine/types/json_writer.h"

namespace Engine::Analytics {
namespace {

std::string LineOf(std::string_view name, const Values& values) {
    JsonWriter writer;
    writer.BeginObject();
    writer.Member("Event");
    writer.Write(name);
    writer.Member("Values");
    writer.BeginObject();
    for (const auto& [key, value] : values) {
        writer.Member(key);
        // Calls the writer with the type actually held, so numbers stay numbers and only texts are
        // quoted.
        std::visit([&](const auto& held) { writer.Write(held); }, value);
    }
    writer.EndObject();
    writer.EndObject();
    return writer.Take() + '\n';
}

}  // namespace

bool CustomEvent(std::string_view name, const Values& values) {
    const std::filesystem::path& folder = Application::Current().Settings().DataFolder;
    if (folder.empty()) return false;
    std::ofstream file(folder / Filename, std::ios::binary | std::ios::app);
    // Without the flush, a failed write might show only when the file closes, after the check
    // below. A file that did not open fails the same check.
    file << LineOf(name, values) << std::flush;
    if (!file) LogWarning("Could not write " + (folder / Filename).string());
    return static_cast<bool>(file);
}

}  // namespace Engine::Analytics
