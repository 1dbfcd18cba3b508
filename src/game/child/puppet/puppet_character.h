#pragma once

#include <string>
#include <vector>

#include "engine/core/ordered_map.h"
#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"
#include "game/child/character_look.h"

namespace Tovrik::Wrenfold {

struct HairstyleSettings {
    /// By their friendly names: 1 while it is worn, else 0.
    std::vector<std::string> PuppetParameters;
    /// The hair swings.
    bool PhysicsEnabled = false;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Live2DParameters", &HairstyleSettings::PuppetParameters)
            .Field("PhysicsEnabled", &HairstyleSettings::PhysicsEnabled);
    }
};

/// What the child puts on by itself.
struct OutfitSettings {
    /// Activity restrictions that must all pass.
    std::vector<std::string> Conditions;
    /// Items, worn if the player has them.
    Engine::OrderedMap<Season, std::vector<std::string>> SeasonalClothing;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Conditions", &OutfitSettings::Conditions)
            .Field("SeasonalClothing", &OutfitSettings::SeasonalClothing);
    }
};

/// How one of the children looks. The rule is named as the property "ChosenCharacter" names the child.
class PuppetCharacter : public Vantor::Storage::AbstractRule {
  public:
    /// The path of each pose's model settings.
    Engine::OrderedMap<CharacterPose, std::string> Poses;
    /// The motion group that a pose idles in, if not "IDLE".
    Engine::OrderedMap<CharacterPose, std::string> PosesDefaultAnimation;
    // Both in the order of the model's texture slots.
    std::vector<std::string> PrimaryTextures;
    Engine::OrderedMap<CharacterClothing, std::vector<std::string>> ClothingTextures;
    Engine::OrderedMap<CharacterHairstyle, Wrenfold::HairstyleSettings> HairstyleSettings;
    /// Two whose conditions hold at once would take turns without end.
    Engine::OrderedMap<std::string, Wrenfold::OutfitSettings> OutfitSettings;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute())
            .Field("Poses", &PuppetCharacter::Poses)
            .Field("PosesDefaultAnimation", &PuppetCharacter::PosesDefaultAnimation)
            .Field("ClothingTextures", &PuppetCharacter::ClothingTextures)
            .Field("HairstyleSettings", &PuppetCharacter::HairstyleSettings)
            .Field("OutfitSettings", &PuppetCharacter::OutfitSettings)
            .Field("PrimaryTextures", &PuppetCharacter::PrimaryTextures);
    }

  protected:
    /// Gives an author examples to fill in.
    void OnPreProcess() override;
    void OnProcess() override;
};

}  // namespace Tovrik::Wrenfold
