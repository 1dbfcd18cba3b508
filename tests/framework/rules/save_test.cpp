/*
 * Drives saving and loading of games through the save manager and its manifest, across restarts,
 * failures, damaged data, killed processes and other versions. DaySave keeps a day in two places,
 * so a load that mixes two saves shows up as a mismatch. SaveDay and LoadDay wrap the round trip
 * for most of that work. Start ends the running Stage and opens another on the same folders, which
 * stands for a restart. Damage is done through the preferences, or to the files on disk while no
 * Stage is running.
 */
#include <gmock/gmock.h>

#include <random>

#include "engine/storage/preferences.h"
#include "engine/types/type_builder.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/register_rules.h"
#include "framework/rules/saves/save_manager.h"
#include "framework/rules/saves/save_manifest.h"
#include "tests/framework/rules/property_content.h"
#include "tests/killed_process.h"
#include "tests/stage.h"

using namespace Sodal;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Vantor::GlobalProperties;

namespace {

// Refuses makes Save return false and Throws leaves it by an exception. Both strike once the
// properties are stored, when a half-made save could be left behind.
enum class Fault { None, Refuses, Throws };

/// What the next save does after it has stored its rules.
struct Plan {
    // Save reads this without resetting it, so a fault holds for each further save until it is
    // changed.
    Fault Next = Fault::None;
};

/// Saves the day twice: in a property and in the record itself.
class DaySave : public SaveFile {
  public:
    bool Save(const std::string&, const std::string& subdirectory) override {
        Day = GlobalProperties::Get("Day", 0);
        // Filled inside the record itself, so that Load later finds the properties through the
        // very definitions they were stored with.
        RuleDatasetDefinition& rules = Rules["GlobalProperties"];
        Vantor::AbstractRules::TryLoadRuleCollectionDatasetDefinition(Engine::TypeOf<GlobalProperties>(), rules, false);
        for (auto& [type, definition] : rules.Definitions) definition.Subdirectory = subdirectory;
        bool isSaved = GlobalProperties::Instance().SaveAllRules(rules);
        Fault fault = Engine::RunState<Plan>().Next;
        if (fault == Fault::Throws) throw std::runtime_error("the child is missing");
        return isSaved && fault == Fault::None;
    }
    bool Load(Engine::Component&, const Engine::Callback<void()>& callback) override {
        bool isLoaded = GlobalProperties::Instance().LoadAllRules(Rules["GlobalProperties"]);
        // Called after a failed load too, so the caller is not left waiting. The result is told by
        // the return value.
        callback();
        return isLoaded;
    }

    int Day = 0;
    std::string Diary;

    template <class Type>
    static void Describe(Type& type) {
        // Without the fields of the base, the definitions in Rules would not reach the text, and
        // Load could not find the properties.
        SaveFile::Describe(type);
        type.Field("Day", &DaySave::Day).Field("Diary", &DaySave::Diary);
    }
};

class Saves : public testing::Test {
  protected:
    Saves() {
        // Ships no properties, so Day does not exist until a test sets or loads it.
        _content.Write("Tovrik/Wrenfold/GlobalProperties/GamePropertyRules.json", "{}");
        // The tests count from data model version 2: saves with 1 are older, saves with 3 are
        // newer.
        _content.Write("GameInfo.json", R"({"DataModelVersion": 2, "BuildVersion": 7})");
        Start();
    }

    void Start() {
        // A Stage that still ran would keep the data folder to itself, and the next one could not
        // write there.
        _stage.reset();
        _stage = std::make_unique<Stage>(
            Engine::ApplicationSettings{.ContentRoots = {_content.Path}, .DataFolder = _data.Path});
        Vantor::RegisterRules();
    }
    // Static and without use of _stage, so it also works while a test runs a second Stage of its
    // own.
    static bool SaveDay(int day, SaveEntryType type = SaveEntryType::GameAutosave,
                        const std::string& name = "AutoSave") {
        GlobalProperties::Set("Day", day);
        return SaveManager::TrySave<DaySave>(name, type);
    }
    /// The day that was saved, 0 without a save, -1 where record and properties are of two days.
    int LoadDay() {
        std::shared_ptr<DaySave> save;
        Engine::Ref<Engine::Component> invoker = _stage->Add<Engine::Component>();
        // A load that is refused gives 0 as well, not just a missing save.
        if (!SaveManager::TryLoad("AutoSave", SaveEntryType::GameAutosave, *invoker, save)) return 0;
        return save->Day == GlobalProperties::Get("Day", 0) ? save->Day : -1;
    }

    PropertyContent _content;
    TemporaryFolder _data;
    std::unique_ptr<Stage> _stage;
};

constexpr const char* AutoSaveID = "Hollinby/1_GameAutosave/AutoSave";
// In the preferences, company and app name stand before the ID, joined by dots.
constexpr const char* StoredAutoSave = "Tovrik.Wrenfold.Hollinby/1_GameAutosave/AutoSave";
constexpr const char* StoredManifest = "Tovrik.Wrenfold.Hollinby/SaveManifest";

}  // namespace

TEST_F(Saves, ComeBackAfterARestart) {
    EXPECT_FALSE(SaveManifest::HasSave("AutoSave", SaveEntryType::GameAutosave));
    EXPECT_EQ(LoadDay(), 0);
    EXPECT_TRUE(SaveDay(3));
    EXPECT_TRUE(SaveDay(4));
    // The name contains a slash and an underscore, which also separate the parts of an ID.
    EXPECT_TRUE(SaveDay(4, SaveEntryType::ChapterSave, "A long/winter_night"));
    Start();
    // AutoSave was saved twice and is listed once, with the later day.
    EXPECT_THAT(SaveManifest::Saves(), ElementsAre(AutoSaveID, "Hollinby/1_ChapterSave/A long/winter_night"));
    EXPECT_EQ(LoadDay(), 4);
    EXPECT_THAT(_stage->Errors(), IsEmpty());
}

TEST_F(Saves, ThatFailLeaveTheOlderOneAsItWas) {
    EXPECT_TRUE(SaveDay(3));
    for (Fault fault : {Fault::Refuses, Fault::Throws}) {
        Engine::RunState<Plan>().Next = fault;
        EXPECT_FALSE(SaveDay(4));
        // Winter has no older save, so after the failure it must not be listed at all.
        EXPECT_FALSE(SaveDay(4, SaveEntryType::ChapterSave, "Winter"));
        // SaveDay has already set the property to 4. Getting 3 means that record and properties
        // both came back from the older save.
        EXPECT_EQ(LoadDay(), 3);
        EXPECT_FALSE(SaveManifest::HasSave("Winter", SaveEntryType::ChapterSave));
    }
    // The failed attempts must not have reached the disk either.
    Start();
    EXPECT_EQ(LoadDay(), 3);
}

TEST_F(Saves, TellWhenTheyCouldNotBeWritten) {
    EXPECT_TRUE(SaveDay(3));
    {
        // Runs beside the fixture's Stage on the same data folder, which the first one holds.
        // Saving has to return false instead of losing the day in silence.
        Stage second({.ContentRoots = {_content.Path}, .DataFolder = _data.Path});
        Vantor::RegisterRules();
        EXPECT_FALSE(SaveDay(4)) << "the folder belongs to the first game";
        EXPECT_FALSE(SaveManifest::AddSave("Other", SaveEntryType::GameSave, "{}", true));
        EXPECT_THAT(second.Errors(), testing::Contains(HasSubstr("Failed to save file: AutoSave")));
    }
    Start();
    EXPECT_EQ(LoadDay(), 3);
}

TEST_F(Saves, AreFoundWithoutTheirList) {
    EXPECT_TRUE(SaveDay(3));
    // An empty list, one that is cut off, and one that is valid JSON but of the wrong kind.
    for (const char* manifest : {"", "{\"saves\": [\"Holl", "[]"}) {
        Engine::Preferences().Set(StoredManifest, manifest);
        // Drops the list held in memory, so the next question has to deal with the damaged one.
        SaveManifest::RefreshCache();
        EXPECT_TRUE(SaveManifest::HasSave("AutoSave", SaveEntryType::GameAutosave)) << manifest;
        // The list is rebuilt from the saves that are found and written back.
        EXPECT_THAT(Engine::Preferences().Get(StoredManifest, ""), HasSubstr(AutoSaveID));
    }
}

TEST_F(Saves, KnowTheVersionThatWroteThem) {
    SaveDay(3);
    std::string text = Engine::Preferences().Get(StoredAutoSave, "");
    auto loadVersion = [&](const std::string& version) {
        std::string other = text;
        // The 22 characters are the whole entry with its comma, so an empty replacement removes
        // the field and leaves valid JSON. The text must match to the space, or replace throws.
        other.replace(other.find("\"DataModelVersion\": 2,"), 22, version);
        Engine::Preferences().Set(StoredAutoSave, other);
        std::shared_ptr<DaySave> save;
        bool isLoaded =
            SaveManager::TryLoad("AutoSave", SaveEntryType::GameAutosave, *_stage->Add<Engine::Component>(), save);
        // Whether it succeeds or not, loading leaves the stored text as it was.
        EXPECT_EQ(Engine::Preferences().Get(StoredAutoSave, ""), other);
        return isLoaded ? save->DataModelVersion : -1;
    };
    EXPECT_EQ(loadVersion("\"DataModelVersion\": 2,"), 2);
    EXPECT_EQ(loadVersion("\"DataModelVersion\": 1,"), 1);
    // A save without a version counts as version 0 and is still loaded.
    EXPECT_EQ(loadVersion(""), 0);
    EXPECT_EQ(loadVersion("\"DataModelVersion\": 3,"), -1);
    // Here the closing quote of the name is missing, so the text cannot be parsed, which is
    // reported differently from a newer version.
    EXPECT_EQ(loadVersion("\"DataModelVersion: 3,"), -1);
    EXPECT_THAT(_stage->Errors(), ElementsAre(HasSubstr("comes from a newer game"), HasSubstr("cannot be read")));
}

TEST_F(Saves, GetTheRuleTypesThatAreNewSince) {
    _content.Write("RuleCollections/FrameworkRulesDatasetDefinition.json", R"({"Definitions": {
        "Vantor.IGoal": {"RuleType": "Vantor.IGoal"}, "Vantor.IGameEvent": {"RuleType": "Vantor.IGameEvent"}}})");
    auto readTypes = [&](const std::string& definitions) {
        SaveManifest::AddSave("Old", SaveEntryType::GameSave,
                              R"({"Rules": {"FrameworkRules": {"Definitions": )" + definitions + "}}}", true);
        std::shared_ptr<DaySave> save;
        SaveManager::TryLoad("Old", SaveEntryType::GameSave, *_stage->Add<Engine::Component>(), save);
        // Reads through save without looking at the result of TryLoad, so both texts have to load.
        return save->Rules["FrameworkRules"].Definitions.size();
    };
    // The save knows one of the two types that the content defines, and the other is added to it.
    EXPECT_EQ(readTypes(R"({"Vantor.IGoal": {"RuleType": "Vantor.IGoal"}})"), 2u);
    // With no types at all nothing is filled in, so the count stays 0.
    EXPECT_EQ(readTypes("{}"), 0u) << "that is no save but a damaged one";
}

TEST_F(Saves, OutliveRuleTypesThatHadNoDataInThem) {
    // The argument is put inside the entry of IWhistle, a type that does not exist, so it can add
    // further fields there.
    auto isRead = [&](const std::string& gone) {
        SaveManifest::AddSave("Old", SaveEntryType::GameSave,
                              R"({"Rules": {"GlobalProperties": {"Definitions": {
            "Vantor.GameProperty": {"RuleType": "Vantor.GameProperty"},
            "Vantor.IWhistle": {"RuleType": "Vantor.IWhistle")" +
                                  gone + "}}}}}",
                              true);
        std::shared_ptr<DaySave> save;
        return SaveManager::TryLoad("Old", SaveEntryType::GameSave, *_stage->Add<Engine::Component>(), save);
    };
    EXPECT_TRUE(isRead(""));
    EXPECT_THAT(_stage->Errors(), IsEmpty());
    EXPECT_THAT(_stage->Warnings(), ElementsAre(HasSubstr("no rule type Vantor.IWhistle any more")));
    // A location in the preferences means that the save had data of this type. Dropping it would
    // lose that data, so the load is refused, whereas the bare entry above costs a warning.
    EXPECT_FALSE(isRead(R"(, "Location": "PlayerPref")"));
    EXPECT_THAT(_stage->Errors(), ElementsAre(HasSubstr("there is no type \"Vantor.IWhistle\"")));
}

TEST_F(Saves, AreDeletedWithTheirEntries) {
    // Makes six saves. Deleting one autosave leaves five, and pruning the three chapter saves
    // leaves Spring and Summer.
    for (const char* name : {"AutoSave", "Spring", "Summer"})
        for (SaveEntryType type : {SaveEntryType::GameAutosave, SaveEntryType::ChapterSave})
            SaveManifest::AddSave(name, type, "{}", true);
    EXPECT_TRUE(SaveManifest::DeleteSave("AutoSave", SaveEntryType::GameAutosave));
    SaveManifest::PruneChapterSaves();
    Start();
    EXPECT_THAT(SaveManifest::Saves(), ElementsAre("Hollinby/1_GameAutosave/Spring", "Hollinby/1_GameAutosave/Summer"));
    EXPECT_THAT(_stage->Errors(), IsEmpty());

    EXPECT_FALSE(SaveManifest::DeleteSave("AutoSave", SaveEntryType::GameAutosave));
    EXPECT_TRUE(SaveManifest::DeleteAllSaves());
    EXPECT_THAT(SaveManifest::Saves(), IsEmpty());
    EXPECT_THAT(_stage->Errors(),
                ElementsAre(HasSubstr("No save exists with entry: Hollinby/1_GameAutosave/AutoSave")));
}

TEST_F(Saves, StayWhenTheyShallNotBeReplaced) {
    SaveManifest::AddSave("AutoSave", SaveEntryType::GameSave, "old", true);
    // Returns true although the old text stays. The reported error is what tells that nothing was
    // replaced.
    EXPECT_TRUE(SaveManifest::AddSave("AutoSave", SaveEntryType::GameSave, "new", false));
    std::string text;
    EXPECT_TRUE(SaveManifest::LoadSave("AutoSave", SaveEntryType::GameSave, text));
    EXPECT_EQ(text, "old");
    EXPECT_THAT(_stage->Errors(), ElementsAre(HasSubstr("since it already existed")));
}

TEST_F(Saves, HaveNamesOfAnyKind) {
    // Two names contain the separators of the ID and one is empty. Parsing must give back each
    // name exactly.
    for (const char* name : {"AutoSave", "A_1", "a/b", ""}) {
        std::optional<SaveEntry> entry = SaveEntry::Parse(SaveEntry::CreateID(name, SaveEntryType::ChapterSave));
        ASSERT_TRUE(entry);
        EXPECT_EQ(entry->Name, name);
        EXPECT_EQ(entry->Type, SaveEntryType::ChapterSave);
    }
    EXPECT_THAT(_stage->Errors(), IsEmpty());
    // In turn: a type in the wrong case, a single part, a letter in place of the number, and no
    // slash for a name after the type.
    for (const char* id : {"Hollinby/1_gameSave/A", "Hollinby", "Hollinby/x_GameSave/A", "Hollinby/1_GameSave"})
        EXPECT_FALSE(SaveEntry::Parse(id)) << id;
    EXPECT_THAT(_stage->Errors().front(), HasSubstr("Valid types are: GameSave, GameAutosave, ChapterSave, DUMP"));
}

TEST_F(Saves, OfAKilledGameAreWhole) {
    // The fixed seed gives the same series of delays in each run of the test.
    std::mt19937 random(1);
    int newest = 0;
    for (int round = 0; round < KillRounds; ++round) {
        // The folder has to be free before the other process opens its own Stage on it.
        _stage.reset();
        int reported = RunAndKill(round % 2, std::chrono::microseconds(random() % 10'000), [&](const auto& report) {
            Start();
            // Goes on from the last stored day and never ends by itself. A day is reported after
            // SaveDay has returned true, so a reported day must be on disk.
            for (int day = LoadDay() + 1;; ++day)
                if (SaveDay(day)) report(day);
        });
        Start();
        int day = LoadDay();
        // The kill may fall between saving and reporting, so a later day is fine. With 7 reported,
        // 7 or 8 passes, while 6 is a lost save and -1 a mixed one.
        ASSERT_GE(day, std::max(reported, newest)) << "round " << round;
        ASSERT_THAT(_stage->Errors(), IsEmpty());
        newest = day;
    }
    // Without this the test would also pass if no round ever got as far as a save.
    EXPECT_GT(newest, 0);
}

TEST_F(Saves, DamagedRulesDoNotMeetANewerRecord) {
    GlobalProperties::Set("Mark", "first");
    SaveDay(1);
    _stage.reset();
    // The copy as it was after the first day. Put back later, it is one save behind the main
    // store.
    const std::string behind = _data.Read("preferences.copy.db");
    Start();
    GlobalProperties::Set("Mark", "second");
    SaveDay(2);
    _stage.reset();
    std::string store = _data.Read("preferences.db");
    // Spoils one letter inside the stored property. The value "second" was chosen so that this
    // place can be found in the file.
    store[store.find("second")] = 'x';
    _data.Write("preferences.db", store);
    _data.Write("preferences.copy.db", behind);
    Start();
    // Both parts must come from the copy. The record of day 2 with the properties of day 1 would
    // give -1.
    EXPECT_EQ(LoadDay(), 1);
}

TEST_F(Saves, ALoadThatIsRefusedLeavesTheRunningGameItsProperties) {
    SaveDay(1);
    // Breaks the stored properties and leaves the record readable, so the failure comes in the
    // middle of the load.
    for (const std::string& key : Engine::Preferences().Keys())
        if (key.ends_with("GamePropertyRules")) Engine::Preferences().Set(key, "{ broken");
    GlobalProperties::Set("Day", 5);
    EXPECT_EQ(LoadDay(), 0);
    // The running game still has its 5, neither the saved 1 nor an emptied store.
    EXPECT_EQ(GlobalProperties::Get("Day", 0), 5);
}

TEST_F(Saves, OnlyThoseOfAnOlderDataModelAreOutdated) {
    SaveDay(1);
    SaveManifest::AddSave("Old", SaveEntryType::GameSave, R"({"DataModelVersion": 1})", true);
    SaveManifest::AddSave("Newer", SaveEntryType::GameSave, R"({"DataModelVersion": 3})", true);
    SaveManifest::AddSave("Damaged", SaveEntryType::GameSave, "{", true);
    Start();
    EXPECT_TRUE(SaveManifest::GetSave(AutoSaveID));
    SaveManifest::PruneOutdatedSaves();
    // Of the four saves just the one with version 1 goes. The damaged one cannot tell its version
    // and therefore stays.
    EXPECT_THAT(SaveManifest::Saves(), ElementsAre(AutoSaveID, HasSubstr("Newer"), HasSubstr("Damaged")));
    EXPECT_FALSE(SaveManifest::GetSave("Hollinby/1_GameSave/Old"));
}
