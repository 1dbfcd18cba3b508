// What a rule cannot do without.

#include <fmt/format.h>

#include "tools/proofreading/proofs.h"

namespace Tovrik::Wrenfold {
namespace {

using Engine::JsonValue;

/// Nothing is misspelt where a line was forgotten, but the story would wait for ever.
struct NeededMember {
    /// The last word of the rule's "$type"; for rules that can do without one, the kind of their file.
    std::string_view Rule;
    std::string_view Member;
    std::string_view Without;
};

constexpr NeededMember NeededMembers[] = {
    {"DayConfig", "Day", "it never comes"},
    {"DialogueGameEvent", "Sequence", "nobody says anything"},
    {"FindableDrawingItem", "Resource", "it is a white sheet"},
    {"GameItemRules", "$type", "nobody can have it"},
    {"Navigation", "NavigationPropertyName", "it is never unlocked"},
    {"Navigation", "SceneName", "nobody ever gets there"},
    {"NavigationActivity", "Navigation", "it leads nowhere"},
    {"PickUpItem", "Creates", "the player gets nothing for it"},
    {"PickUpItem", "Resource", "it is a white sheet"},
    {"WaitForCondition", "Condition", "the day waits for ever"},
};

/// "PickUpItem" of "Tovrik.Wrenfold.Model.PickUpItem".
std::string_view KindOf(JsonValue rule) {
    const std::string_view type = rule["$type"].Text();
    return type.substr(type.rfind('.') + 1);
}

}  // namespace

void Proofs::CheckRule(const Engine::JsonDocument& file, std::string_view kindOfFile, std::string_view name,
                       JsonValue rule) {
    for (const NeededMember& needed : NeededMembers)
        if ((needed.Rule == kindOfFile || needed.Rule == KindOf(rule)) && !rule[needed.Member])
            Found.Note(file.PlaceOf(rule),
                       fmt::format("it needs a \"{}\": {} without one", needed.Member, needed.Without));
    if (kindOfFile == "GamePropertyRules" && rule["Name"].Text() != name)
        Found.Note(file.PlaceOf(rule),
                   fmt::format("its \"Name\" must be \"{}\" again: no condition on it holds", name));
    if (const JsonValue creates = rule["Creates"]; creates && creates.Text() == name)
        Found.Note(file.PlaceOf(creates), "it creates itself: name the item that the player gets for it");
    if (const JsonValue cost = rule["Cost"]; cost.Number() < 0)
        Found.Note(file.PlaceOf(cost), "a cost is never less than 0");
    if (rule["_labels"] && !rule["Cost"] && kindOfFile == "ActivityRules")
        Hint(file.PlaceOf(rule) + ": it takes no time, as it has no \"Cost\"");
}

}  // namespace Tovrik::Wrenfold
