#include "tools/editor/editor_util.h"

#include "engine/drawing/texture.h"
#include "engine/resources/resources.h"
#include "framework/commands/triggers/trigger_settings.h"
#include "framework/core/log.h"
#include "framework/core/settings/scriptable_object_factory.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor::EditorUtil {

StaticFlag CreateMask(const std::vector<StaticFlag>& flags) {
    StaticFlag mask = StaticFlag::None;
    if (flags.empty() || flags.front() == StaticFlag::None) return mask;
    for (StaticFlag flag : flags) mask = SetFlag(mask, flag);
    return mask;
}

void SetMask(const Object& object, StaticFlag mask) {
    Log::Warn("Editor", "Setting flags on the object: " + Engine::NameOf(mask), object);
}

void SetMaskInChildren(const Object& parent, StaticFlag mask) {
    Log::Warn("Editor", "Setting flags on the object and its children: " + Engine::NameOf(mask), parent);
}

bool HasFlagsSet(const Object& object, StaticFlag) {
    Log::Error("Editor", "Editor commands cannot run outside the editor", object);
    return true;
}

bool HasFlags(const Object& object, StaticFlag mask, StaticFlag) { return HasFlagsSet(object, mask); }

bool HasFlagsInChildren(const Object& parent, StaticFlag mask, StaticFlag) {
    return !parent || HasFlagsSet(parent, mask);
}

}  // namespace Vantor::EditorUtil

std::shared_ptr<Engine::Texture> TriggerEditorUtility::GetIcon(const std::string& triggerTypeName,
                                                               const std::string& defaultPath) {
    const auto settings = Vantor::ScriptableObjectFactory::Load<Vantor::TriggerSettings>();
    if (!settings || !settings->IsValid()) return nullptr;
    if (triggerTypeName.empty()) return GetTextureFromCacheOrLoad(defaultPath, "");
    for (const Vantor::TriggerTypeSetting& setting : settings->TriggerTypeSettings)
        if (Vantor::StringExtensions::EqualsInvariant(setting.TypeName, triggerTypeName))
            return GetTextureFromCacheOrLoad(setting.IconResourcePath, defaultPath);
    return nullptr;
}

std::shared_ptr<Engine::Texture> TriggerEditorUtility::GetTextureFromCacheOrLoad(const std::string& resourcePath,
                                                                                 const std::string& defaultPath) {
    // The resources are the cache.
    for (const std::string& path : {resourcePath, defaultPath})
        if (auto texture = path.empty() ? nullptr : Engine::LoadResource<Engine::Texture>(path)) return texture;
    return nullptr;
}
