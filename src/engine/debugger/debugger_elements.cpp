/*
 * Builds, marks and removes the entries of the debugger's lists from templates, each placed under
 * the list's transform.
 */
#include "engine/debugger/debugger_elements.h"

#include "engine/scenes/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"

namespace Engine::DebuggerElements {

Ref<SceneObject> AddButton(const Ref<SceneObject>& list, const std::string& name, const std::string& text,
                           Callback<void()> onClick) {
    const Ref<SceneObject> button = Instantiate(LoadTemplate("Debugger/Button"), list->Transform());
    button->Name(name);
    button->GetComponentInChildren<Label>(Search::WithInactive)->Text(text);
    button->GetComponent<Button>()->OnClick.Add(std::move(onClick));
    return button;
}

void MarkChosen(const SceneObject& button, bool isChosen) {
    // The mark is the button's first child, so the template has to keep it in that place.
    button.Transform()->Child(0)->GameObject()->Active(isChosen);
}

Ref<SceneObject> AddLine(const Ref<SceneObject>& list) {
    return Instantiate(LoadTemplate("Debugger/Line"), list->Transform());
}

// The loop ends when no child is left, so it depends on Destroy taking the child out of the list
// at once.
void Clear(const Ref<SceneObject>& list) {
    while (list->Transform()->ChildCount() > 0) Destroy(list->Transform()->Child(0)->GameObject());
}

}  // namespace Engine::DebuggerElements
