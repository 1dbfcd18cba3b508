/*
 * Puts examples into a rule's empty settings, and logs an error for each mandatory entry that is
 * absent.
 */
#include "game/child/puppet/puppet_character.h"

#include "framework/core/log.h"

namespace Tovrik::Wrenfold {

void PuppetCharacter::OnPreProcess() {
    if (OutfitSettings.empty()) {
        Wrenfold::OutfitSettings& example = OutfitSettings["Test"];
        example.Conditions = {"FirstCondition", "SecondCondition"};
        for (Season season : {Season::Autumn, Season::Summer}) example.SeasonalClothing[season] = {"Scarf", "Jacket"};
    }
    // Only an empty map gets this entry, with no parameters and physics off. A rule that lists
    // other styles alone is reported by OnProcess.
    if (HairstyleSettings.empty()) HairstyleSettings.try_emplace(CharacterHairstyle::Standard);
}

void PuppetCharacter::OnProcess() {
    // Only logs, so one pass names everything that is missing.
    const auto require = [this](bool has, const std::string& what) {
        if (!has) Vantor::Log::Error("PuppetCharacter " + Name() + " is missing " + what + ". This is mandatory");
    };
    require(Poses.contains(CharacterPose::Default), "default character pose");
    require(ClothingTextures.contains(CharacterClothing::Standard), "standard character clothing");
    require(HairstyleSettings.contains(CharacterHairstyle::Standard), "standard character hairstyle");
}

}  // namespace Tovrik::Wrenfold
