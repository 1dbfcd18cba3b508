#pragma once

#include <string_view>

#include "framework/rules/records/constants_loader.h"

namespace Tovrik::Wrenfold {

/// The labels that activities, items and traits may carry. `Labels::Values()` are those of the content.
struct Labels : Sodal::ConstantsLoader<Labels> {
    static constexpr std::string_view AnyActivity = "AnyActivity";
    static constexpr std::string_view AnyWorkroom = "AnyWorkroom";
    static constexpr std::string_view Bad = "Bad";
    static constexpr std::string_view Bake = "Bake";
    static constexpr std::string_view BerriesCakeIngredient = "BerriesCakeIngredient";
    static constexpr std::string_view BullyBuff = "BullyBuff";
    static constexpr std::string_view Cleaning = "Cleaning";
    static constexpr std::string_view Collected = "Collected";
    static constexpr std::string_view Crafted = "Crafted";
    static constexpr std::string_view Daily = "Daily";
    static constexpr std::string_view Fancy = "Fancy";
    static constexpr std::string_view Fish = "Fish";
    static constexpr std::string_view FoodBuff = "FoodBuff";
    static constexpr std::string_view FunBuff = "FunBuff";
    static constexpr std::string_view Good = "Good";
    static constexpr std::string_view HubRoom = "HubRoom";
    static constexpr std::string_view Ingredient = "Ingredient";
    static constexpr std::string_view InsideRoom = "InsideRoom";
    static constexpr std::string_view LeaveRoom = "LeaveRoom";
    static constexpr std::string_view MakeChildHappy = "MakeChildHappy";
    static constexpr std::string_view MushroomSoupIngredient = "MushroomSoupIngredient";
    static constexpr std::string_view Neutral = "Neutral";
    static constexpr std::string_view Normal = "Normal";
    static constexpr std::string_view Play = "Play";
    static constexpr std::string_view PlayerBuff = "PlayerBuff";
    static constexpr std::string_view PutOnBandage = "PutOnBandage";
    static constexpr std::string_view Read = "Read";
    static constexpr std::string_view Sink = "Sink";
    static constexpr std::string_view StateBuff = "StateBuff";
    static constexpr std::string_view SubKitchen = "SubKitchen";
    static constexpr std::string_view Support = "Support";
    static constexpr std::string_view Sweet = "Sweet";
    static constexpr std::string_view Workroom = "Workroom";
    static constexpr std::string_view Xmas = "Xmas";
};

/// The prompts that the macro "prompt" may run. `Prompts::Values()` are those of the content.
struct Prompts : Sodal::ConstantsLoader<Prompts> {
    static constexpr std::string_view AngryTickled = "AngryTickled";
    static constexpr std::string_view AteFood = "AteFood";
    static constexpr std::string_view BoughtBackpack = "BoughtBackpack";
    static constexpr std::string_view BoughtFlag = "BoughtFlag";
    static constexpr std::string_view CraftingNewspaperPaperBoat_Enter = "CraftingNewspaperPaperBoat_Enter";
    static constexpr std::string_view CraftingNewspaperPaperBowl_Enter = "CraftingNewspaperPaperBowl_Enter";
    static constexpr std::string_view CraftingNewspaperPaperChain_Enter = "CraftingNewspaperPaperChain_Enter";
    static constexpr std::string_view CraftingNewspaperPaperHat_Enter = "CraftingNewspaperPaperHat_Enter";
    static constexpr std::string_view CraftingNewspaperPaperPlane_Enter = "CraftingNewspaperPaperPlane_Enter";
    static constexpr std::string_view CraftingNewspaperPaperPuppets_Enter = "CraftingNewspaperPaperPuppets_Enter";
    static constexpr std::string_view CraftingNewspaperPaperSword_Enter = "CraftingNewspaperPaperSword_Enter";
    static constexpr std::string_view CraftingPineConeBear_Enter = "CraftingPineConeBear_Enter";
    static constexpr std::string_view CraftingPineConeBird_Enter = "CraftingPineConeBird_Enter";
    static constexpr std::string_view CraftingPineConeDeer_Enter = "CraftingPineConeDeer_Enter";
    static constexpr std::string_view CraftingPineConeHedgehog_Enter = "CraftingPineConeHedgehog_Enter";
    static constexpr std::string_view DrawingInBedroom = "DrawingInBedroom";
    static constexpr std::string_view DueDocuments = "DueDocuments";
    static constexpr std::string_view FeedingAfterDeer = "FeedingAfterDeer";
    static constexpr std::string_view FeedingAfterDucks = "FeedingAfterDucks";
    static constexpr std::string_view FeedingAfterFox = "FeedingAfterFox";
    static constexpr std::string_view FeedingAfterHeron = "FeedingAfterHeron";
    static constexpr std::string_view FeedingAfterSquirrel = "FeedingAfterSquirrel";
    static constexpr std::string_view FeedingBeforeDeer = "FeedingBeforeDeer";
    static constexpr std::string_view FeedingBeforeDucks = "FeedingBeforeDucks";
    static constexpr std::string_view FeedingBeforeFox = "FeedingBeforeFox";
    static constexpr std::string_view FeedingBeforeHeron = "FeedingBeforeHeron";
    static constexpr std::string_view FeedingBeforeSquirrel = "FeedingBeforeSquirrel";
    static constexpr std::string_view FindingPineConeAutumn = "FindingPineConeAutumn";
    static constexpr std::string_view FindingPineConeSpring = "FindingPineConeSpring";
    static constexpr std::string_view FindingPineConeSummer = "FindingPineConeSummer";
    static constexpr std::string_view FindingPineConeWinter = "FindingPineConeWinter";
    static constexpr std::string_view FishingAtLake = "FishingAtLake";
    static constexpr std::string_view FixedBackpack = "FixedBackpack";
    static constexpr std::string_view FixedBooks = "FixedBooks";
    static constexpr std::string_view FixedClothingItem = "FixedClothingItem";
    static constexpr std::string_view ForagingPineNeedles = "ForagingPineNeedles";
    static constexpr std::string_view LyingInBed = "LyingInBed";
    static constexpr std::string_view MadeBoat = "MadeBoat";
    static constexpr std::string_view MadeFishingRod = "MadeFishingRod";
    static constexpr std::string_view MadeFox = "MadeFox";
    static constexpr std::string_view MadeScarf = "MadeScarf";
    static constexpr std::string_view MadeSnowman = "MadeSnowman";
    static constexpr std::string_view PickFood = "PickFood";
    static constexpr std::string_view PickingFlowers = "PickingFlowers";
    static constexpr std::string_view PlayedWithBoat = "PlayedWithBoat";
    static constexpr std::string_view SickInBed = "SickInBed";
    static constexpr std::string_view SickInBedroom = "SickInBedroom";
    static constexpr std::string_view SkippingStoneHighScore = "SkippingStoneHighScore";
    static constexpr std::string_view SkippingStonePlop = "SkippingStonePlop";
    static constexpr std::string_view SkippingStoneRegular = "SkippingStoneRegular";
    static constexpr std::string_view StudyingInBedroom = "StudyingInBedroom";
    static constexpr std::string_view SwingCraftingSwing_Enter = "SwingCraftingSwing_Enter";
    static constexpr std::string_view SwingFindingMaterials = "SwingFindingMaterials";
    static constexpr std::string_view SwingSwingingOnSwing = "SwingSwingingOnSwing";
    static constexpr std::string_view ThrowingLeaves = "ThrowingLeaves";
    static constexpr std::string_view Tickled = "Tickled";
    static constexpr std::string_view TiedToTree = "TiedToTree";
    static constexpr std::string_view WhenNoEat = "WhenNoEat";
    static constexpr std::string_view WhenNoPlayBall = "WhenNoPlayBall";
    static constexpr std::string_view WhenNotWantToBathe = "WhenNotWantToBathe";
    static constexpr std::string_view WhenTickleNo = "WhenTickleNo";
    static constexpr std::string_view WoodenBoatForest = "WoodenBoatForest";
};

}  // namespace Tovrik::Wrenfold
