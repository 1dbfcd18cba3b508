#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

namespace Tovrik::Wrenfold {

class SpawnablePlacement;

/// What a word in the content can name.
enum class NameKind {
    Activity,
    ActivityOrLabel,
    Chapter,
    /// What "%ChildsName" names.
    ContextualText,
    Event,
    Inventory,
    Item,
    Mail,
    Note,
    Page,
    Panel,
    Picture,
    /// Of the child's model, as items and hair name it.
    Parameter,
    /// The scene of a room, as in the property "Place".
    Place,
    Placement,
    Prompt,
    Property,
    /// Of a property: an alias.
    PropertyType,
    Restriction,
    /// Groups of rooms too.
    Room,
    Scene,
    Sound,
    /// A panel that shows what is said: a `Talk/Speaker`.
    Speaker,
    Template,
    Trait,
    Tutorial,
    WaitCondition,
};

/// The names that the loaded rules have, and what the scenes add to them.
class StoryNames {
  public:
    /// Empty for pictures and templates, which are files.
    const std::vector<std::string>& Of(NameKind kind);
    /// For panels and placements.
    void Add(NameKind kind, const std::string& name) { _names[kind].push_back(name); }
    bool Has(NameKind kind, std::string_view name);
    /// `there is no item "Aple", the closest is "Apple"`; empty when there is one.
    std::string Problem(NameKind kind, const std::string& name);
    /// Of what a condition compares a property with, where that holds the names of something.
    std::string ProblemOfValue(std::string_view property, const std::string& value);

    /// Of all rooms; none where they are not all read.
    std::vector<Engine::Ref<SpawnablePlacement>> Placements;

  private:
    Engine::OrderedMap<NameKind, std::vector<std::string>> _names;
};

}  // namespace Tovrik::Wrenfold
