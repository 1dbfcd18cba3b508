/*
 * Holds named values from a JSON object and answers typed questions about them, with a fallback
 * for whatever is not there. The constructor fills them from a file through the same Update that
 * later changes go through. Listeners of Updated hear of a change once all values are in place.
 */
#include "engine/services/remote_settings.h"

#include <fstream>

#include "engine/core/application.h"
#include "engine/types/json_document.h"

namespace Engine {

RemoteSettings::RemoteSettings() {
    const std::filesystem::path& folder = Application::Current().Settings().DataFolder;
    if (folder.empty()) return;
    if (std::ifstream file(folder / "RemoteSettings.json", std::ios::binary); file)
        Update({std::istreambuf_iterator<char>(file), {}});
}

RemoteSettings& RemoteSettings::Current() { return RunState<RemoteSettings>(); }

template <class T>
T RemoteSettings::Get(std::string_view key, T fallback) const {
    auto found = _values.find(key);
    // A value of another type counts as absent: GetFloat on a key that holds a text gives the
    // fallback.
    const T* value = found == _values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : fallback;
}

std::string RemoteSettings::GetString(std::string_view key, std::string fallback) const {
    return Get(key, std::move(fallback));
}

bool RemoteSettings::GetBool(std::string_view key, bool fallback) const { return Get(key, fallback); }

float RemoteSettings::GetFloat(std::string_view key, float fallback) const { return Get(key, fallback); }

bool RemoteSettings::Update(std::string json) {
    try {
        const JsonDocument document(std::move(json), "The remote settings");
        if (!document.Root().IsObject()) throw std::runtime_error("The remote settings are no JSON object");
        // Only after the root has proved to be an object, so that a text refused before this point
        // leaves the old values standing.
        _values.clear();
        for (auto [key, value] : document.Root().Members()) {
            // Members of other kinds, such as lists, are passed over, and their keys give the
            // fallback. Of two equal keys, emplace keeps the first.
            if (value.IsBool()) _values.emplace(key, value.True());
            if (value.IsNumber()) _values.emplace(key, static_cast<float>(value.Number()));
            if (value.IsText()) _values.emplace(key, std::string(value.Text()));
        }
    } catch (const std::runtime_error& error) {
        LogError(error.what());
        return false;
    }
    // Outside the try block, so an exception from a listener is not taken for bad JSON.
    Updated();
    return true;
}

}  // namespace Engine
