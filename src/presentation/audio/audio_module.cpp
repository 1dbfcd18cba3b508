#include "presentation/audio/audio_module.h"

#include <filesystem>
#include <fstream>

#include "engine/core/log.h"
#include "engine/resources/resources.h"
#include "framework/core/settings/file_system_utilities.h"

namespace Audio {

void AudioModule::ReadEventMappings(const std::string& modulePath, std::string& text) {
    text.clear();
    if (modulePath.find('.') != std::string::npos)
        return Engine::LogError("Invalid audio mapping module path, contains extension: " + modulePath);
    if (auto asset = Engine::LoadResource<Engine::TextAsset>(modulePath)) text = asset->Text;
}

void AudioModule::Parse(const std::string& resourcePath, const std::function<void(const Engine::JsonDocument&)>& read) {
    std::string text;
    ReadEventMappings(resourcePath, text);
    if (text.empty()) return;
    try {
        read(Engine::JsonDocument(std::move(text), resourcePath + ".json"));
    } catch (const Engine::JsonError& fault) {
        Engine::LogError("AudioExporter: Failed to deserialize audio events from:" + resourcePath +
                         ". Encountered: \n" + fault.what());
    }
}

void AudioModule::Write(const std::string& file, const std::string& text) {
    try {
        std::filesystem::create_directories(std::filesystem::path(file).parent_path());
        std::ofstream stream;
        stream.exceptions(std::ios::failbit | std::ios::badbit);
        stream.open(file, std::ios::binary);
        stream << text << std::flush;
    } catch (const std::system_error& fault) {
        Engine::LogError("AudioExporter: Failed to save audio events to filepath:" + file + ". Encountered: \n" +
                         fault.what());
    }
}

std::string AudioModule::GetModuleProjectPath(const std::string& modulePath) {
    return std::string(Shared::Modules::RootFolder) + "/AudioModule/Resources/" + modulePath;
}

std::string AudioModule::GetModuleFilepath(const std::string& modulePath, const std::string& extension) {
    const char* dot = extension.empty() || extension.starts_with('.') ? "" : ".";
    return Vantor::FileSystemUtilities::DataFolder() + "/" + GetModuleProjectPath(modulePath) + dot + extension;
}

}  // namespace Audio
