#pragma once

#include <string>

#include "engine/core/callback.h"
#include "game/child/character_look.h"
#include "game/child/motion.h"
#include "game/day/away_state.h"
#include "game/day/time/time_of_day_period.h"
#include "game/world/items/services/animal_service.h"

/// What the debugger's page "Options" offers: debug_options_list.cpp says under which category and with which control.
/// The names of the choices go to the game as they stand; one that the story lacks is reported there.
class DebugOptions {
  public:
    // clang-format off
    enum class DebugOptionNavigations {
        Bathroom, Bed, Bedroom, Closet, Counter, Forest, Kitchen, Lake, Livingroom, Outside, School, SchoolRoad,
        SchoolYard, Shop, Sink, Table, Tub, Work, Workroom, GrandparentsInside, GrandparentsOutside, Train
    };
    enum class DebugOptions_Language {
        Arabic, Chinese, English, French, German, Indonesian, Italian, Japanese, Korean, NeoNorwegian, Norwegian,
        Polish, Portuguese, Russian, Spanish, Turkish
    };
    enum class DebugOptions_FishingRewards {
        OrretIngridient, PerchIngredient, PikeIngredient, FishedShoe, FishedBottle, Glasses
    };
    enum class DebugOptions_Prompts {
        AngryTickled, AteFood, BoughtBackpack, BoughtFlag, CraftingNewspaperPaperBoat, CraftingNewspaperPaperBowl,
        CraftingNewspaperPaperChain, CraftingNewspaperPaperHat, CraftingNewspaperPaperPlane,
        CraftingNewspaperPaperPuppets, CraftingNewspaperPaperSword, CraftingPineConeBear, CraftingPineConeBird,
        CraftingPineConeDeer, CraftingPineConeHedgehog, DrawingInBedroom, DueDocuments, FeedingAfterDeer,
        FeedingAfterDucks, FeedingAfterFox, FeedingAfterHeron, FeedingAfterSquirrel, FeedingBeforeDeer,
        FeedingBeforeDucks, FeedingBeforeFox, FeedingBeforeHeron, FeedingBeforeSquirrel, FindingPineConeAutumn,
        FindingPineConeSpring, FindingPineConeSummer, FindingPineConeWinter, FishingAtLake, FixedBackpack, FixedBooks,
        FixedClothingItem, ForagingPineNeedles, LyingInBed, MadeBoat, MadeFishingRod, MadeFox, MadeScarf, MadeSnowman,
        PickFood, PickingFlowers, PlayedWithBoat, SickInBed, SickInBedroom, SkippingStoneHighScore, SkippingStonePlop,
        SkippingStoneRegular, StudyingInBedroom, SwingCraftingSwing, SwingFindingMaterials, SwingSwingingOnSwing,
        ThrowingLeaves, Tickled, TiedToTree, WhenNoEat, WhenNoPlayBall, WhenNotWantToBathe, WhenTickleNo,
        WoodenBoatForest
    };
    enum class DebugOptions_TutorialNotifications {
        Ball, Bathroom, Bedroom, Book, Closet, Comfort, Cooking, Counter, EndOfDemo, FatherInformation, Forest,
        FreeTime, GoToSchool, GoToWork, Journal, Kitchen, Lamp, Mail, MailArrived, Mending, MendSchoolItem, NeedJob,
        Outside, Photoalbum, RemasterAdoptionFileTranslations, RemasterFishing, RemasterInTheForest,
        RemasterPictureFrames, RemasterSkippingStones, RemasterSwing, RemasterWastePaperBasket, Sink, Store, TestEntry,
        TimeUnits, TrainRide, WorkroomDocuments, WorkroomIntro, WriteLetterSchool
    };
    enum class DebugOptions_NoteNotifications {
        CraftingMaterial, FatherLetter, GoneToSchool, JournalNote, LateOutsideGoHome, LetterOfNotice,
        MandatoryActivity, NotEnoughMoney, PhotoNote, PiggyBank10, PiggybankInvestigate, RemasterPaperHatAndGlasses,
        School, Traumatized, UrineSmell, WriteFather, WriteGrandparents, WriteMother
    };
    enum class DebugOptions_SpecialDays { Xmas = 159, GrandparentsVisit = 297, May17th = 304, TiedToTree = 317 };
    enum class DebugOptions_HideLocations { Bathroom, Bedroom, Kitchen, Livingroom };
    enum class DebugOptions_NewRemasterItems {
        Swing, SwingCraftingItem, PineconeCraftingItem, NewspaperCraftingItem, PineconeToy1, PineconeToy2,
        PineconeToy3, PineconeToy4, PressedFlower1, PressedFlower2, PressedFlower3, PressedFlower4, PressedFlower5,
        PaperBoat, PaperBowl, PaperPeople, PaperPlane, PaperPuppet, PaperSword
    };
    enum class DebugOptions_PickupItems {
        Berries, Mushrooms, WoodStick, WoodLog, FlowerBouquet1, FlowerBouquet2, FlowerBouquet3, Pinecone,
        PineTeaForageable
    };
    enum class PuppetOptions_Child { Orvel, Sanvi };
    // clang-format on

    static DebugOptions& Current() { return Engine::RunState<DebugOptions>(); }
    /// Gives the options to the debugger.
    static void OnStartup();

    Engine::CallbackList<void(DebugOptions&, const std::string&)> PropertyChanged;
    void OnPropertyChanged(const std::string& propertyName) { PropertyChanged(*this, propertyName); }

    // What is chosen, for the actions to use.
    DebugOptionNavigations Navigation{};
    int NewDay = 0;
    DebugOptions_Language LanguageToUse = DebugOptions_Language::English;
    Vantor::GameTime::TimeOfDayPeriod MajorPeriod{};
    DebugOptions_Prompts Prompt{};
    DebugOptions_TutorialNotifications Tutorial{};
    DebugOptions_NoteNotifications Note{};
    DebugOptions_SpecialDays SpecialDay = DebugOptions_SpecialDays::Xmas;
    DebugOptions_HideLocations HideLocation{};
    Tovrik::Wrenfold::Season NewSeason = Tovrik::Wrenfold::Season::Autumn;
    Tovrik::Wrenfold::Motion MotionToPlay{};
    DebugOptions_NewRemasterItems RemasterItem{};
    DebugOptions_PickupItems PickupItem{};
    Tovrik::Wrenfold::Animal AnimalToMeet{};

    // Values that act on the game when they are set.
    bool WaitDialogueMotions() const { return _waitDialogueMotions; }
    void WaitDialogueMotions(bool waits);
    bool DisableLoseGame() const;
    void DisableLoseGame(bool isDisabled);
    DebugOptions_FishingRewards LastFishingReward() const { return _lastFishingReward; }
    void LastFishingReward(DebugOptions_FishingRewards reward);
    Tovrik::Wrenfold::Model::AwayState AwayState() const;
    void AwayState(Tovrik::Wrenfold::Model::AwayState state);
    PuppetOptions_Child ChangeChild() const;
    void ChangeChild(PuppetOptions_Child child);
    bool ToggleFreeActivities() const { return _freeActivities; }
    void ToggleFreeActivities(bool areFree);
    int Day() const;
    std::string ExportedPath() const { return {}; }

    // Time and place.
    void UnlockAllNavigation();
    void SwitchNavigation();
    void ProgressTime();
    void SwitchMajorPeriod();
    void ClearCurrentMandatory();
    void ClearAllMandatoryActivities();
    void StartSpecificDay(int day);
    void ChangeDay() { StartSpecificDay(NewDay); }
    /// Only to a day that has a configuration; the next day is not asked for one.
    void PreviousDay();
    void NextDay();
    void ChangeToSpecialDay();
    void StartChapter1() { StartChapter("FirstChapter"); }
    void StartChapter2() { StartChapter("SecondChapter"); }
    void StartChapter3() { StartChapter("ThirdChapter"); }
    void StartChapter4() { StartChapter("FourthChapter"); }
    void StartChapter5() { StartChapter("FifthChapter"); }
    void StartChapter6() { StartChapter("SixthChapter"); }
    void SetSeason();

    // What is said and shown.
    void OpenConsole();
    void ChangeLanguage();
    void CleanCacheOnNextBoot();
    void CancelDialogue();
    void RunPrompt();
    void RunNotification(const std::string& type, const std::string& ruleKey);
    /// Also runs the chosen prompt.
    void RunTutorialNotification();
    void RunNoteNotification();
    void ShowCredits();
    void LoseGame();

    // The child.
    void HideAndSeek();
    void PlayMotion();
    void AddSadBuff();
    void RemoveSadBuff();
    void AddAnxietyBuff();
    void RemoveAnxietyBuff();
    void SetChildAway();
    void SetChildAvailable();
    void RandomizeOutfit();
    void CycleOutfit();

    // Things.
    void AddCash();
    void AddCraftingAndBakingItems();
    void AddAllShopItems();
    void GiveRemasterItem();
    void GivePickupItem();
    void SpawnAnimalEncounter();

  private:
    void StartChapter(const std::string& name);

    bool _waitDialogueMotions = true, _freeActivities = false;
    DebugOptions_FishingRewards _lastFishingReward{};
};
