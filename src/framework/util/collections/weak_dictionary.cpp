/*
 * Reports duplicate keys and tells whether a held object still counts as live, which the
 * dictionary's stricter pruning asks.
 */
#include "framework/util/collections/weak_dictionary.h"

#include "engine/core/scene_object.h"
#include "framework/core/log.h"

namespace Vantor::Utils::WeakDictionaryParts {

void ReportKnownKey(const std::string& key, const Engine::Object* context) {
    Log::Error("Utils", "WeakDictionary already contained an entry for the key: " + key, context);
}

bool IsLive(const Engine::Object* object) {
    if (auto* component = dynamic_cast<const Engine::Component*>(object)) return !component->IsBeingDestroyed();
    if (auto* sceneObject = dynamic_cast<const Engine::SceneObject*>(object)) return !sceneObject->IsBeingDestroyed();
    // Null fails both casts and ends here as false; other engine objects count as live merely by
    // being there.
    return object;
}

}  // namespace Vantor::Utils::WeakDictionaryParts
