/*
 * Makes the classes that rooms are built from known to the engine, in one call that keeps no state
 * of its own. The types are handed over in groups by kind: navigation and what belongs to the
 * scene, buttons with their restriction handlers, indicators, commands, panels, and tweens.
 * Register takes them as template arguments, so each list is fixed at compile time. To add a class
 * here, include its header above and put its name into the group that fits.
 */
#include "game/world/rooms/register_rooms.h"

#include "engine/resources/record_loader.h"
#include "engine/types/type_builder.h"
#include "game/world/rooms/buttons/activity_button.h"
#include "game/world/rooms/buttons/navigation_panel.h"
#include "game/world/rooms/buttons/navigation_quit_subroom.h"
#include "game/world/rooms/buttons/restriction_handlers.h"
#include "game/world/rooms/buttons/room_commands.h"
#include "game/world/rooms/buttons/utility_button.h"
#include "game/world/rooms/canvas_panel.h"
#include "game/world/rooms/grouped_navigation.h"
#include "game/world/rooms/indicators/indicators.h"
#include "game/world/rooms/multi_scene_panel.h"
#include "game/world/rooms/navigation.h"
#include "game/world/rooms/navigation_service.h"
#include "game/world/rooms/panels/basic_panels.h"
#include "game/world/rooms/panels/conditional_panels.h"
#include "game/world/rooms/panels/item_panels.h"
#include "game/world/rooms/panels/language_wheel.h"
#include "game/world/rooms/panels/pinecone_activity_panel.h"
#include "game/world/rooms/place_enabler.h"
#include "game/world/rooms/room_occupant.h"
#include "game/world/rooms/room_tweens.h"
#include "game/world/rooms/scene_lighting.h"

namespace Tovrik::Wrenfold {

void RegisterRooms() {
    Engine::Register<INavigation, Navigation, GroupedNavigation, NavigationService, CanvasPanel, MultiScenePanel,
                     RoomLeftHandler, PlaceEnabler, SceneLighting>();
    Engine::Register<Model::RestrictedAbstractButton, NavigationButton, OptionsButton, NavigationPanel,
                     NavigationQuitSubroom, ActivityButton, UtilityButton, ActivityRestrictionsHandler, SpareTimeHandler,
                     HistoricalBookRestrictionsHandler, InventoryRestrictionsHandler>();
    Engine::Register<IndicatorSettings, InteractableIndicator, NavigationIndicator, PropertyIndicator, CommandIndicator,
                     ActivityIndicator>();
    Engine::Register<NavigationCommand, UIToggleableCommandHandler, GamePropertyCommand, PromptCommand,
                     EventRunCommand>();
    Engine::Register<BasicPanel, SceneryPanel, BasicMenuPanel, TimedSelfDisablePanel, LoadingPanel, ActivityPanel,
                     ConditionalPanel, GamePropertyPanel, BedroomButtonAdapter, ItemPanel, ConditionalItemPanel,
                     LanguageWheel, PineconeActivityPanel>();
    // The abstract bases AbstractPunchTween and AbstractPutAwayTween are left out of this list.
    // Their fields reach the engine through the classes named here, whose Describe calls that of a
    // base or lists the inherited field itself, as TweenGetGarbage does with `_object`.
    Engine::Register<TweenTarget, TweenDuckBobbing, TweenPiggyBank, TweenGetGarbage, TweenPickUpItem>();
    // In addition to its place in the indicator group above, this type gets a loader for records.
    Engine::AddRecordLoader<IndicatorSettings>();
}

}  // namespace Tovrik::Wrenfold
