// The functions that this game's conditions can call.

#include <algorithm>

#include "dialogue/conditions/dialogue_evaluator.h"
#include "dialogue/macros/macro.h"
#include "dialogue/script/script_errors.h"
#include "dialogue/vocabulary/game_dialogue_settings.h"
#include "framework/core/log.h"
#include "framework/rules/records/label_extensions.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/child/traits/trait.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/document_inventory.h"

namespace Tovrik::Wrenfold {
namespace {

std::shared_ptr<Model::GameInventory> InventoryOfSubject(const std::string& subject) {
    using Vantor::StringExtensions::EqualsInvariant;
    if (subject.empty() || EqualsInvariant(subject, "Inventory")) return Model::GameInventory::OfPlayer();
    return WrenfoldRules::Get<Model::GameInventory>(EqualsInvariant(subject, "Shop") ? "ShopInventory" : subject);
}

/// A name that no trait has is reported.
bool ChildHasTrait(const std::string& name) {
    if (!WrenfoldRules::Get<Model::Trait>(name))
        return Vantor::ScriptError("Dialogue", "Trait does not exist: {}", name);
    return CharacterMoodMatrix::Instance()->HasTraitOrTraitWithLabel(name);
}

}  // namespace

bool GameDialogueSettings::HasItems_Internal(const Evaluator& evaluator, bool requiresAllItems) {
    const std::shared_ptr<Model::GameInventory> inventory = InventoryOfSubject(evaluator.SubjectID());
    if (!inventory)
        return Vantor::ScriptError("Dialogue", "Unrecognised inventory subject in evaluator: {} using:{}",
                                   evaluator.FunctionName(), Engine::TypeOf<Evaluator>().Name());
    bool hasAny = false;
    for (const std::string& name : evaluator.Parameters()) {
        if (!WrenfoldRules::Get<Model::GameItem>(name)) continue;
        if (inventory->HaveItem(name)) hasAny = true;
        else if (requiresAllItems) return false;
    }
    return hasAny;
}

bool GameDialogueSettings::HasLabels(const Evaluator& evaluator) {
    const std::shared_ptr<Sodal::ILabelled> subject = LabelledSubject(evaluator);
    return subject && Sodal::LabelExtensions::HasAllLabels(*subject, evaluator.Parameters());
}

bool GameDialogueSettings::HasAnyLabel(const Evaluator& evaluator) {
    const std::shared_ptr<Sodal::ILabelled> subject = LabelledSubject(evaluator);
    return subject && Sodal::LabelExtensions::HasAnyLabels(*subject, evaluator.Parameters());
}

std::shared_ptr<Sodal::ILabelled> GameDialogueSettings::LabelledSubject(const Evaluator& evaluator) {
    std::shared_ptr<Sodal::ILabelled> labelled;
    if (!TryGetLabelledRule(evaluator.SubjectID(), labelled))
        Vantor::ScriptError("Dialogue", "Evaluator '{}' failed. Invalid parameters, see previous errors",
                            evaluator.FunctionName());
    return labelled;
}

bool GameDialogueSettings::TryGetLabelledRule(const std::string& subjectID,
                                              std::shared_ptr<Sodal::ILabelled>& labelled) {
    if (!IsEvaluatorInContext(subjectID)) {
        Vantor::Log::Warn("Evaluator", "subject ID was null returning false, out of context");
        return false;
    }
    const std::string name = *Macro::TryGetStringFromPossibleProperty(subjectID);
    if (subjectID == "LastActivity") labelled = WrenfoldRules::Get<Model::Activity>(name);
    else labelled = WrenfoldRules::Get<Model::GameItem>(name);
    return labelled ||
           Vantor::ScriptError("Evaluator", "Label Evaluator is not implemented for the subject: {}", subjectID);
}

bool GameDialogueSettings::IsEvaluatorInContext(const std::string& subjectID) {
    return !Macro::TryGetStringFromPossibleProperty(subjectID).value_or("").empty();
}

bool GameDialogueSettings::HasTrait(const Evaluator& evaluator) {
    return std::ranges::all_of(evaluator.Parameters(), ChildHasTrait);
}

bool GameDialogueSettings::HasAnyTrait(const Evaluator& evaluator) {
    return std::ranges::any_of(evaluator.Parameters(), ChildHasTrait);
}

bool GameDialogueSettings::HasTime(const Evaluator&) {
    return Vantor::ActivityService::Instance()->MinorPeriodsFreeExcludingMandatoryActivities() > 0;
}

bool GameDialogueSettings::HasWorkroomWork(const Evaluator&) {
    const auto documents = std::dynamic_pointer_cast<Model::DocumentInventory>(
        WrenfoldRules::Get<Model::GameInventory>("DocumentsInventory"));
    return documents && documents->HaveDueDateDocuments();
}

}  // namespace Tovrik::Wrenfold
