#include "framework/events/register_events.h"

#include "engine/types/type_builder.h"
#include "framework/events/achievement_event.h"
#include "framework/events/add_scene_event.h"
#include "framework/events/animator_setters.h"
#include "framework/events/audio_events.h"
#include "framework/events/dispatch_animation_events.h"
#include "framework/events/dispatch_animation_keyframe_events.h"
#include "framework/events/game_event_service.h"
#include "framework/events/toggle_behaviour_event.h"
#include "framework/events/wrenfold_event.h"

namespace Vantor {

void RegisterEvents() {
    Engine::Register<IGameEvent, Events::GameEvent, AddSceneEvent, PlayAudioEvent, StopAudioEvent, ToggleBehaviourEvent,
                     Storage::AchievementEvent, Tovrik::Wrenfold::Model::WrenfoldEvent>();
    Engine::Register<GameEventService, DispatchAnimationKeyframeEvents>();
    Engine::Register<Anims::DispatchAnimationEvents, Anim::SetBool, Anim::SetTrigger>();
}

}  // namespace Vantor
