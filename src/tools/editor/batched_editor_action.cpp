/*
 * Queues editor actions and refuses one that is already in the list.
 */
#include "tools/editor/batched_editor_action.h"

#include "framework/core/log.h"

namespace Vantor {

void BatchedEditorAction::AddEditorAction(std::shared_ptr<IEditorAction> action) {
    // Pointers are compared, so separate actions with equal IDs both get in.
    if (std::ranges::count(_processingTasks, action) > 0)
        return Log::Error(
            "Utils", "Tried to queue editor action on main thread but that action is already queued: " + action->ID());
    _processingTasks.push_back(std::move(action));
}

}  // namespace Vantor
