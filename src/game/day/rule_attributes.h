#pragma once

#include <string>

#include "framework/rules/records/rule_attribute.h"
#include "game/child/puppet/puppet_character.h"
#include "game/child/staging/child_state.h"
#include "game/child/traits/trait.h"
#include "game/day/activities/activity.h"
#include "game/day/time/chapter.h"
#include "game/day/time/day_config.h"
#include "game/world/items/game_inventory.h"
#include "game/world/rooms/i_navigation.h"

// For authors' tools: what a text field names. The running game takes no notice.

namespace Tovrik::Wrenfold {

/// A rule of that type or a derived one, unless another type is given.
template <class TRule>
struct NamesRuleAttribute : Vantor::RuleAttribute {
    NamesRuleAttribute() : RuleAttribute(Engine::TypeOf<TRule>(), true) {}
    NamesRuleAttribute(const Engine::TypeInfo& type, bool includeChildClasses)
        : RuleAttribute(type, includeChildClasses) {}
};

using ActivityAttribute = NamesRuleAttribute<Model::Activity>;
using ChapterAttribute = NamesRuleAttribute<Model::Chapter>;
using ChildStateAttribute = NamesRuleAttribute<ChildState>;
using DayConfigAttribute = NamesRuleAttribute<Model::IDayConfig>;
using GameItemAttribute = NamesRuleAttribute<Model::GameItem>;
using InventoryAttribute = NamesRuleAttribute<Model::GameInventory>;
using PuppetCharacterAttribute = NamesRuleAttribute<PuppetCharacter>;
using NavigationAttribute = NamesRuleAttribute<INavigation>;
using TraitAttribute = NamesRuleAttribute<Model::Trait>;

/// A label that activities carry.
struct LabelAttribute : ActivityAttribute {
    using ActivityAttribute::ActivityAttribute;
};

struct ScreenAttribute : Vantor::RuleAttribute {
    ScreenAttribute() = default;
    ScreenAttribute(const Engine::TypeInfo& type, bool includeChildClasses)
        : RuleAttribute(type, includeChildClasses) {}
};

/// An enumeration that is edited as flags.
struct EnumFlagAttribute {
    std::string enumName;
};

struct ReadOnlyAttribute {};

// Of the child's model.
struct BasePuppetAttribute : Vantor::BaseAttribute {};
struct PuppetMotionAttribute : BasePuppetAttribute {};
struct PuppetMoodAttribute : BasePuppetAttribute {};
struct PuppetParameterAttribute : BasePuppetAttribute {};

}  // namespace Tovrik::Wrenfold
