#include "framework/rules/records/constants_loader.h"

#include "framework/rules/records/constants_util.h"

namespace Sodal {

std::vector<std::string> LoadConstants(const std::string& resourcePath) {
    const std::shared_ptr<Engine::TextAsset> list = Engine::LoadResource<Engine::TextAsset>(resourcePath);
    if (!list) {
        Engine::LogError("No text resource at: " + resourcePath);
        return {};
    }
    try {
        std::vector<std::string> constants;
        if (ConstantsUtil::TryRead(list->Text, resourcePath, constants)) return constants;
    } catch (const std::exception& error) {
        Engine::LogError(error.what());
    }
    Engine::LogError("Found no: " + resourcePath);
    return {};
}

}  // namespace Sodal
