#pragma once

#include <memory>
#include <string>

#include "engine/core/ordered_map.h"

namespace Vantor {
class DialogueEvaluator;
struct DialogueSettings;
}  // namespace Vantor

namespace Sodal {
class ILabelled;
}

namespace Tovrik::Wrenfold {

/// This game's words for scripts: its node tags, macros, condition functions and text marks. The game manager hands
/// them to the dialogue service. What a script gets wrong is reported; nothing here throws.
class GameDialogueSettings {
  public:
    using Evaluator = Vantor::DialogueEvaluator;
    using TextTable = Engine::OrderedMap<std::string, std::string>;

    /// Made anew for each call.
    static Vantor::DialogueSettings Settings();
    /// Whether the service's "set" waits a frame, and for the child's motions.
    static void SetWaitForDialogue(bool value);

    // Conditions: game_conditions.cpp

    /// The subject names the inventory. Names that no item has are passed over.
    static bool HasItems(const Evaluator& evaluator) { return HasItems_Internal(evaluator, true); }
    static bool HasAnyItems(const Evaluator& evaluator) { return HasItems_Internal(evaluator, false); }
    /// The subject is a property that names an item, or "LastActivity".
    static bool HasLabels(const Evaluator& evaluator);
    static bool HasAnyLabel(const Evaluator& evaluator);
    static bool IsEvaluatorInContext(const std::string& subjectID);
    static bool HasTrait(const Evaluator& evaluator);
    static bool HasAnyTrait(const Evaluator& evaluator);
    /// A unit of this period is free.
    static bool HasTime(const Evaluator& evaluator);
    /// A document wants its answer today.
    static bool HasWorkroomWork(const Evaluator& evaluator);

    // Text marks: game_text_replacers.cpp

    /// "%Greeting": the next text of that contextual rule; a space without one.
    static std::string DialogueGetsContextualText(const std::string& key);
    static std::string DialogueGetsVariantText(const std::string& key) { return DialogueGetsContextualText(key); }
    /// "&Day": a number or a truth value. Texts are refused, since nobody would translate them.
    static std::string DialogueGetsPropertyValue(const std::string& key);
    /// Of the variant that has that text; empty without one.
    static std::string GetContextualLocalisationKey(const std::string& unprefixedContextualKey,
                                                    const std::string& contextualText);
    static std::string GetContextualTextID(const std::string& unprefixedContextualKey,
                                           const std::string& contextualText);
    /// There is one parameter, "LocContext".
    static std::string GetContextualParameterReplacer(const std::string& key, const std::string& paramName);
    /// The rule's first.
    static std::string GetContextualTextsLocalisationContext(const std::string& key);
    /// For translators' tools: all that a mark can stand for. False without that rule.
    static bool DialogueGetsAllContextualText(char charPrefix, const std::string& key, TextTable& exclusiveTexts,
                                              TextTable& relatedTexts);

  private:
    static bool HasItems_Internal(const Evaluator& evaluator, bool requiresAllItems);
    static bool TryGetLabelledRule(const std::string& subjectID, std::shared_ptr<Sodal::ILabelled>& labelled);
    /// None, and reported, where the subject names none.
    static std::shared_ptr<Sodal::ILabelled> LabelledSubject(const Evaluator& evaluator);
};

}  // namespace Tovrik::Wrenfold
