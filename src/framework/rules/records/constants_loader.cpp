#include "framework/rules/records/constants_loader.h"

#include "framework/rules/records/constants_util.h"

namespace Sodal {

std::vector<std::string> LoadConstants(const std::string& resourcePath) {
    std::vector<std::string> constants;
    std::shared_ptr<Engine::TextAsset> list = Engine::LoadResource<Engine::TextAsset>(resourcePath);
    if (!list) Engine::LogError("No text resource at: " + resourcePath);
    else if (!ConstantsUtil::TryRead(list->Text, resourcePath, constants))
        Engine::LogError("Found no: " + resourcePath);
    return constants;
}

}  // namespace Sodal
