#include "framework/rules/records/data_serializer.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "engine/types/json_document.h"
#include "framework/core/log.h"
#include "framework/core/settings/app_settings.h"

namespace Vantor::Storage {
namespace {

/// "A/b/Name" for the group "A.b".
std::string PathOf(std::string_view name, std::string_view group) {
    std::string path(group);
    std::ranges::replace(path, '.', '/');
    if (!path.empty()) path += '/';
    return path.append(name);
}

bool ReportUnsupported(std::string_view problem, StorageLocationType location) {
    Log::Error("STORAGE", std::string(problem) + Engine::NameOf(location));
    return false;
}

std::string ReadText(const std::string& path, StorageLocationType location) {
    if (location == StorageLocationType::PlayerPref) return AppSettings::GetPlayerPref(path, std::string());
    if (location != StorageLocationType::Resource) {
        ReportUnsupported("Derialisation from source is not supported: ", location);
        return {};
    }
    // Not as an asset: nobody shares the text, and unloading one searches all that are loaded.
    if (const auto file = Engine::RunState<Engine::Resources>().Find(path, {".json", ".txt", ".csv"})) {
        try {
            std::string text = file->Read();
            Log::ErrorIf("STORAGE", text.empty(), file->File + ": the file is empty");
            return text;
        } catch (const std::exception& error) {
            Log::Error("STORAGE", file->File + ": " + error.what());
        }
    }
    Log::Error("STORAGE", "Failed to load at resource path: " + path);
    return {};
}

/// Beside the old file first: it is replaced as a whole or not at all.
void ReplaceFile(const std::filesystem::path& path, const std::string& text) {
    std::filesystem::create_directories(path.parent_path());
    std::filesystem::path fresh = path;
    fresh += ".new";
    std::ofstream file(fresh, std::ios::binary);
    file.exceptions(std::ios::failbit | std::ios::badbit);
    file << text;
    file.close();
    std::filesystem::rename(fresh, path);
}

/// Nothing is written outside of `root`.
std::filesystem::path FileBelow(const std::filesystem::path& root, const std::string& path) {
    std::filesystem::path relative = std::filesystem::path(path + ".json").lexically_normal();
    if (root.empty() || relative.is_absolute() || *relative.begin() == "..")
        throw std::invalid_argument("it does not lie below a folder of the game");
    return root / relative;
}

std::filesystem::path RootOf(StorageLocationType location) {
    const Engine::ApplicationSettings& settings = Engine::Application::Current().Settings();
    if (location == StorageLocationType::PersistentPath) return settings.DataFolder;
    return settings.ContentRoots.empty() ? std::filesystem::path() : settings.ContentRoots.front();
}

/// Reports what is wrong with parts of the object; throws when nothing can be made of it.
void ReadDocument(const Engine::ValueOps& type, void* object, const Engine::JsonDocument& document,
                  Engine::UnknownMembers unknown) {
    Engine::JsonReader reader(document, unknown);
    bool isRead = type.Read(reader, document.Root(), object);
    for (const std::string& error : reader.Errors()) Log::Error("STORAGE", error);
    if (!isRead) throw Engine::JsonError("The data do not fit, see above");
}

}  // namespace

std::string JsonDataSerializer::GetPath(std::string_view name, std::string_view group,
                                        StorageLocationType location) const {
    if (location == StorageLocationType::PlayerPref) return std::string(group).append(".").append(name);
    std::string path = PathOf(name, group);
    if (location == StorageLocationType::Resource) return path;
    if (location == StorageLocationType::PersistentPath) return (RootOf(location) / (path + ".json")).string();
    ReportUnsupported("Serialisation destination is not supported: ", location);
    return {};
}

bool JsonDataSerializer::Exists(std::string_view name, std::string_view group, StorageLocationType location) const {
    std::string path = GetPath(name, group, location);
    if (location == StorageLocationType::Resource) return Engine::LoadResource<Engine::TextAsset>(path) != nullptr;
    if (location == StorageLocationType::PlayerPref) return AppSettings::HasPlayerKey(path);
    return std::filesystem::exists(path);
}

std::string JsonDataSerializer::Write(const Engine::ValueOps& type, const void* object) const {
    Engine::JsonWriter writer(Engine::RuleStyle);
    type.Write(writer, object);
    return writer.Take();
}

void JsonDataSerializer::Read(const Engine::ValueOps& type, void* object, std::string text) const {
    ReadDocument(type, object, Engine::JsonDocument(std::move(text)), Engine::UnknownMembers::Skipped);
}

bool JsonDataSerializer::Load(const Engine::ValueOps& type, void* object, std::string_view name, std::string_view group,
                              StorageLocationType location) const {
    std::string path = GetPath(name, group, location);
    std::string text = ReadText(path, location);
    if (text.empty()) return false;
    // What stored data name and nobody knows is the past; in a file of ours it is a mistake.
    bool isOurs = location == StorageLocationType::Resource;
    Engine::JsonDocument document(std::move(text), isOurs ? path + ".json" : path);
    ReadDocument(type, object, document, isOurs ? Engine::UnknownMembers::Errors : Engine::UnknownMembers::Skipped);
    return true;
}

bool JsonDataSerializer::Store(const std::string& text, std::string_view name, std::string_view group,
                               StorageLocationType location) const {
    if (location == StorageLocationType::PlayerPref) {
        AppSettings::SetPlayerPref(GetPath(name, group, location), text);
        return true;
    }
    if (text.empty()) {
        Log::Error("STORAGE", std::string("Cancelled save json of resource because the json was empty: ")
                                  .append(group)
                                  .append(":")
                                  .append(name));
        return false;
    }
    std::string path = PathOf(name, group);
    try {
        ReplaceFile(FileBelow(RootOf(location), path), text);
        return true;
    } catch (const std::exception& error) {
        Log::Error("STORAGE", "Failed to save json resource at path: " + path + ". Caught Exception: " + error.what());
        return false;
    }
}

DataSerializationManager& DataSerializationManager::Instance() { return Engine::RunState<DataSerializationManager>(); }

const IDataSerializer& DataSerializationManager::GetSerializer(StorageFormat format) const {
    if (format == StorageFormat::Json || format == StorageFormat::Bson) return _json;
    throw std::logic_error("No data serializer is assigned for this storage format '" + Engine::NameOf(format) +
                           "' Please add it to this class.");
}

}  // namespace Vantor::Storage
