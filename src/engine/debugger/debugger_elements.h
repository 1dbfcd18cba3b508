#pragma once

#include <string>

#include "engine/core/callback.h"
#include "engine/core/scene_object.h"

/// The pieces that the debugger's screens fill their lists with.
namespace Engine::DebuggerElements {

/// `name` is what plays call it.
Ref<SceneObject> AddButton(const Ref<SceneObject>& list, const std::string& name, const std::string& text,
                           Callback<void()> onClick);
/// Makes a button stand out as the chosen one, or not.
void MarkChosen(const SceneObject& button, bool isChosen);
/// An object with a label.
Ref<SceneObject> AddLine(const Ref<SceneObject>& list);
void Clear(const Ref<SceneObject>& list);

}  // namespace Engine::DebuggerElements
