#pragma once

#include "engine/core/log.h"
#include "engine/resources/resources.h"
#include "engine/types/json.h"
#include "engine/types/text.h"

namespace Sodal::ConstantsUtil {

/// False for a text that is empty, says null or holds no T. Throws for one that is no JSON.
template <class T>
bool TryRead(const std::string& text, const std::string& resourcePath, T& data) {
    if (Engine::Trimmed(text).empty()) return false;
    const Engine::JsonDocument document(text, resourcePath + ".json");
    return !document.Root().IsNull() && Engine::FromJson(document, data);
}

/// Reads a JSON resource. False, and a fresh T, when there is none or it holds no T.
template <class T>
bool TryLoad(const std::string& resourcePath, T& data) {
    data = T{};
    std::shared_ptr<Engine::TextAsset> asset = Engine::LoadResource<Engine::TextAsset>(resourcePath);
    if (asset) return TryRead(asset->Text, resourcePath, data);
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
