#pragma once

#include "dialogue/texts/variant_dialogue.h"
#include "engine/core/ordered_map.h"
#include "framework/rules/properties/game_property_condition.h"

namespace Tovrik::Wrenfold {

enum class ContextualDialogueMode {
    /// None comes again until all that fit have.
    Random,
    RandomRepeated,
    /// Only reports that it is not implemented.
    MostComplexQuery,
    /// In the order of the list, and then from its first again.
    InTurn
};

/// What "%Name" in a text stands for: one of the variants whose conditions hold now.
class ContextualDialogue : public VariantDialogue {
  public:
    /// Both by the variant's key.
    using Conditions = Engine::OrderedMap<std::string, std::vector<Vantor::GamePropertyCondition>>;
    using Evaluators = Engine::OrderedMap<std::string, Texts>;

    void Setup(std::string name, Texts keys, Texts texts, ContextualDialogueMode mode, Conditions conditions,
               Evaluators evaluators);
    ContextualDialogueMode Mode() const { return _mode; }

    /// These give a key; an empty text, and reported, when no variant fits.
    std::string GetNextUnspokenDialogue() override;
    std::string GetNextRandomUnspokenDialogue();
    std::string GetNextRandomDialogue();
    bool IsAvailable(const std::string& key) const { return IsUnspoken(key) && IsUnrestricted(key); }
    /// A condition on a property that does not exist is reported and passed over.
    bool IsUnrestricted(const std::string& key) const;

    int KeyCount() const { return static_cast<int>(_text.size()); }
    /// "Greeting_1" for the first; "Greeting_0", and reported, for one that there is not.
    std::string GetContextualdentifier(int index) const;
    /// Of the first variant with exactly that text; empty without one.
    std::string GetIdentifierOf(std::string_view text) const;
    std::string GetLocalisationIdentifierOf(std::string_view text) const;
    /// For authors' tools, to whom it is logged too.
    std::string GetConditionalString(const std::string& identifier) const;
    std::string GetConditionalString(int index) const { return GetConditionalString(GetContextualdentifier(index)); }

    template <class Type>
    static void Describe(Type& type) {
        VariantDialogue::Describe(type);
        type.Mark(::Model::DataModelAttribute{.Dependencies = {&Engine::TypeOf<Vantor::GameProperty>()}})
            .Field("_conditions", &ContextualDialogue::_conditions)
            .Field("_evaluators", &ContextualDialogue::_evaluators)
            .Field("Mode", &ContextualDialogue::_mode);
    }

  protected:
    void OnInitialise() override;
    void OnProcess() override;

  private:
    Texts AvailableKeys() const;
    /// -1 without one.
    int IndexOfText(std::string_view text) const;

    Conditions _conditions;
    Evaluators _evaluators;
    ContextualDialogueMode _mode = ContextualDialogueMode::Random;
};

}  // namespace Tovrik::Wrenfold
