#include "game/child/register_child.h"

#include "engine/model/model_motion.h"
#include "engine/model/model_view.h"
#include "engine/resources/record_loader.h"
#include "engine/ui/label.h"
#include "framework/util/types/type_alias.h"
#include "game/child/control/character_game_event.h"
#include "game/child/control/clothes_event.h"
#include "game/child/control/puppet_command.h"
#include "game/child/control/puppet_progress.h"
#include "game/child/hope/add_buff_when_hardened_service.h"
#include "game/child/hope/crisis_condition.h"
#include "game/child/hope/hope_service.h"
#include "game/child/hope/hope_treshold.h"
#include "game/child/moods/boy_toucher.h"
#include "game/child/moods/character.h"
#include "game/child/moods/character_evaluator.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/child/moods/mood_states.h"
#include "game/child/moods/sleep_controller.h"
#include "game/child/properties/display_property.h"
#include "game/child/properties/link_progress_to_cleanliness.h"
#include "game/child/puppet/puppet_app_model_proxy.h"
#include "game/child/puppet/puppet_character.h"
#include "game/child/puppet/puppet_controller.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/child/staging/child_state.h"
#include "game/child/staging/disable_puppet_components.h"
#include "game/child/staging/puppet_panel.h"
#include "game/child/staging/puppet_repositioner.h"
#include "game/child/staging/show_state.h"
#include "game/child/traits/scriptable_curve.h"
#include "game/child/traits/trait.h"
#include "game/child/traits/trait_listener.h"

namespace Tovrik::Wrenfold {

void RegisterChild() {
    Vantor::RegisterWithAlias<Mood, Motion, CharacterPose, CharacterClothing, Season>();
    Engine::Register<Model::Trait, HappyTraitListener>();
    Engine::AddRecordLoader<Model::ScriptableCurve>();
    Engine::Register<Character, CharacterMoodMatrix, CharacterEvaluator, HappyState, SadState, ShameState, AnxiousState,
                     AngryState, TraumaState, BoyToucher, SleepController>();
    Engine::Register<CrisisCondition, HopeTreshold, HopeService, AddBuffWhenHardenedService>();
    Engine::Register<PuppetCharacter, PuppetManager, PuppetAppModelProxy, PuppetController, ButtonChangeModel,
                     ReparentPuppet>();
    Engine::Register<ChildState, ShowState, PuppetPanel, PuppetRepositioner, DisablePuppetComponents>();
    Engine::Register<Model::PuppetCommand, Model::CharacterGameEvent, Model::ClothesEvent, PuppetExpressionProgress,
                     Model::PuppetParamProgress, Model::ChildParamProgress, Model::ChildCakeMoutOpen>();
    Engine::Register<DisplayProperty, LinkProgressToCleanliness>();
}

}  // namespace Tovrik::Wrenfold
