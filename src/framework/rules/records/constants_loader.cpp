#include "framework/rules/records/constants_loader.h"

#include "engine/core/log.h"
#include "engine/resources/resources.h"
#include "engine/types/json.h"

namespace Sodal {

std::vector<std::string> LoadConstants(const std::string& resourcePath) {
    std::vector<std::string> constants;
    std::shared_ptr<Engine::TextAsset> list = Engine::LoadResource<Engine::TextAsset>(resourcePath);
    if (!list) Engine::LogError("No text resource at: " + resourcePath);
    else if (!Engine::FromJson(Engine::JsonDocument(list->Text, resourcePath + ".json"), constants))
        Engine::LogError("Found no: " + resourcePath);
    return constants;
}

}  // namespace Sodal
