#pragma once

#include <string_view>

#include "engine/core/scene_object.h"

namespace Engine {

/// A scene object with all below it, in a file of its own, to make copies of. Once loaded it stays for the whole run:
/// fields of many objects may hold its original.
struct Template {
    /// Never awake, found or called.
    Ref<SceneObject> Original;
};

/// The original of the template at that path below the content root; none, which `Instantiate` takes, when there is no
/// such file.
Ref<SceneObject> LoadTemplate(std::string_view path);

/// Copies an object, of a template or of a scene, with all below it: a new root of the active scene, or a child of
/// `parent` with the same local place. References inside lead to the copy. Creation callbacks run inside the call,
/// unless the original is switched off or the parent inactive. None for none.
Ref<SceneObject> Instantiate(const Ref<SceneObject>& original, const Ref<Transform>& parent = nullptr);

/// For who reads scenes: the same copy, but asleep, and a root of `scene` when it has no parent.
Ref<SceneObject> CopyQuietly(const SceneObject& original, const Ref<Transform>& parent, Scene& scene);
/// Whether its file is being read just now, so that it cannot be copied yet.
bool IsTemplateBeingRead(std::string_view path);
/// Makes templates loadable.
void AddTemplateLoader();

}  // namespace Engine
