/*
 * Keeps named callbacks in a shared service and mirrors them as a row of buttons. The row asks for
 * the living callbacks after every frame, which also prunes dead ones, and is rebuilt only when
 * that list changes.
 */
#include "tools/debugger/debug_functions.h"

#include "engine/debugger/debugger_elements.h"
#include "engine/ui/canvas.h"

// To replace a callback, remove its identifier first. An entry whose owner has died still holds
// its identifier until `Functions` next runs.
void DebugFunctions::Add(const std::string& identifier, Engine::Callback<void()> function) {
    Instance()->debugFunctions.try_emplace(identifier, DebugFunction{identifier, std::move(function)});
}

void DebugFunctions::Remove(const std::string& identifier) {
    if (HasInstance()) Instance()->debugFunctions.erase(identifier);
}

std::vector<DebugFunctions::DebugFunction> DebugFunctions::Functions() {
    std::vector<DebugFunction> living;
    std::vector<std::string> unbound;
    for (const auto& [identifier, pair] : Instance()->debugFunctions) {
        if (pair.function && pair.function.Owner().EngineObject()) living.push_back(pair);
        else unbound.push_back(identifier);
    }
    // Erased in a second pass, since erasing inside the loop above would disturb the map being
    // walked.
    for (const std::string& identifier : unbound) Remove(identifier);
    return living;
}

void DebugFunctionsGUI::EngineAfterFrame() {
    const auto functions = DebugFunctions::Functions();
    if (std::ranges::equal(functions, _shown, {}, &DebugFunctions::DebugFunction::function)) return;

    Engine::Destroy(_bar);
    _bar = Engine::SceneObject::CreateRect("DebugFunctions", Transform());
    _bar->AddComponent<Engine::Canvas>()->SortingOrder(1000);
    _shown.clear();
    for (const auto& [identifier, function] : functions) {
        const auto button =
            Engine::DebuggerElements::AddButton(_bar, identifier, identifier, function)->RectTransform();
        button->AnchorMin({0, 1});
        button->AnchorMax({0, 1});
        button->Pivot({0, 1});
        button->SizeDelta({100, 50});
        // `_shown` still counts only the earlier buttons: the third lands at 10 + 120 * 2 = 250,
        // which leaves 20 between buttons 100 wide.
        button->AnchoredPosition({10 + 120.f * static_cast<float>(_shown.size()), -50});
        _shown.push_back(function);
    }
}
