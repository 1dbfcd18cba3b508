#include "framework/events/register_events.h"

#include "engine/types/type_builder.h"
#include "framework/events/animation/animator_setters.h"
#include "framework/events/animation/dispatch_animation_events.h"
#include "framework/events/animation/dispatch_animation_keyframe_events.h"
#include "framework/events/event_kinds/achievement_event.h"
#include "framework/events/event_kinds/add_scene_event.h"
#include "framework/events/event_kinds/audio_events.h"
#include "framework/events/event_kinds/toggle_behaviour_event.h"
#include "framework/events/event_kinds/wrenfold_event.h"
#include "framework/events/game_events/game_event_service.h"

namespace Vantor {

void RegisterEvents() {
    Engine::Register<IGameEvent, IAudioEvent, Events::GameEvent, AddSceneEvent, PlayAudioEvent, StopAudioEvent,
                     ToggleBehaviourEvent, Storage::AchievementEvent, Tovrik::Wrenfold::Model::WrenfoldEvent>();
    Engine::Register<GameEventService, DispatchAnimationKeyframeEvents>();
    Engine::Register<Anims::DispatchAnimationEvents, Anim::SetBool, Anim::SetTrigger>();
}

}  // namespace Vantor
