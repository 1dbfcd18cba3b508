/*
 * Registers the menu's nine component types with the engine in two groups; a new menu component
 * needs its place in one of them.
 */
#include "game/day/menu/register_menu.h"

#include "engine/types/type_builder.h"
#include "game/day/menu/chapter_menu_info.h"
#include "game/day/menu/menu_commands.h"
#include "game/day/menu/save_watchers.h"

namespace Tovrik::Wrenfold {

void RegisterMenu() {
    Engine::Register<ContinueGame, ContinueGameFromChapter, ChoseChild, BackToMenu, GoBackToMenuCommand>();
    Engine::Register<HideIfNoGames, HasAutoSaveEvent, HasChapterSaveEvent, ChapterMenuInfo>();
}

}  // namespace Tovrik::Wrenfold
