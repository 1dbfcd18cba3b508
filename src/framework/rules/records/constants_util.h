#pragma once

#include "engine/core/log.h"
#include "engine/resources/resources.h"
#include "engine/types/json.h"

namespace Sodal::ConstantsUtil {

/// Reads a JSON resource. False, and a fresh T, when there is none or it holds no T.
template <class T>
bool TryLoad(const std::string& resourcePath, T& data) {
    data = T{};
    std::shared_ptr<Engine::TextAsset> asset = Engine::LoadResource<Engine::TextAsset>(resourcePath);
    if (asset) return Engine::FromJson(Engine::JsonDocument(asset->Text, resourcePath + ".json"), data);
    Engine::LogError("Constants: Failed to load constants list at resource path: " + resourcePath);
    return false;
}

}  // namespace Sodal::ConstantsUtil

namespace Sodal::Utils {

template <class T>
bool TryLoadResource(const std::string& resourcePath, T& data) {
    return ConstantsUtil::TryLoad(resourcePath, data);
}

}  // namespace Sodal::Utils
