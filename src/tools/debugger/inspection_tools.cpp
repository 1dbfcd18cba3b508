/*
 * Three aids read the state of the running game: one copies the visual log into a label, one keeps
 * the object selected at the last press, and one tries a list of items on the shop's inventory.
 * The first two poll on each frame, while the third acts when asked.
 */
#include "tools/debugger/inspection_tools.h"

#include <fmt/ranges.h>

#include "engine/input/input.h"
#include "engine/ui/interface.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "tools/dev_tool.h"

void VisualDebugger::EngineFrame() {
    if (!Vantor::Game::IsReady() || Vantor::Log::VisualLogs().empty()) return;
    _text->Text(fmt::format("{}", fmt::join(Tovrik::Wrenfold::DevTool::ValuesOf(Vantor::Log::VisualLogs()), "\n")));
}

void SceneDebugger::EngineFrame() {
    if (!Engine::RunState<Engine::Input>().PointerDown()) return;
    const Engine::Interface& interface = Engine::Interface::Current();
    // A press outside the interface stores null, so an older selection does not linger.
    _lastSelectedObject = interface.Pointers.IsOverInterface() ? interface.Selection.Selected() : nullptr;
}

void ShopTester::FindInventory() {
    shopInventory = Tovrik::Wrenfold::WrenfoldRules::Get<Tovrik::Wrenfold::Model::GameInventory>("ShopInventory");
}

void ShopTester::UpdateListedItems() {
    FindInventory();
    if (!shopInventory) return Tovrik::Wrenfold::DevTool::Warn("There is no ShopInventory");
    for (const std::string& item : requiredItems) shopInventory->RequireItem(item);
    auto unlisted = shopInventory->SortedItems();
    // The smaller count keeps the range inside the list: with 5 items and 3 buttons 2 remain, with
    // 2 items and 3 buttons none.
    unlisted.erase(unlisted.begin(), unlisted.begin() + std::min(std::ssize(unlisted), std::ssize(purchaseButtons)));
    for (const std::string& item : requiredItems) shopInventory->UnrequireItem(item);
}
