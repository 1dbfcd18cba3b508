/*
 * Puts a collection of sample rules through reading, lookup, processing and the search for its
 * definitions. The fixture writes JSON files below the folder of company and app, starts a Stage
 * on them and registers the sample types, which the files name by string. Rule files are written
 * before Start, and the collection reads them when it is used. Mistakes in the content end in the
 * Stage's error list. Where a test compares that list as a whole, one report too many fails it
 * just like a missing one.
 */
#include <gmock/gmock.h>

#include "framework/events/game_events/i_game_event.h"
#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/collections/rule_util.h"
#include "framework/rules/properties/internal_properties.h"
#include "framework/rules/records/achievement.h"
#include "framework/rules/records/rule_kinds.h"
#include "framework/rules/register_rules.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Vantor;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace Sample {

// The type by which the collection is asked for toys. Entries in ToyRules have to be of it, which
// Toy and Ball are and Room is not.
class IToy : public virtual Storage::IStorage {
  public:
    template <class Type>
    static void Describe(Type& type) {
        type.Mark(Model::DataModelAttribute());
    }
};

class Toy : public Storage::AbstractRule, public virtual IToy {
  public:
    int Price = 1;
    // Each hook appends its name, so a test can compare their order and number. It is not
    // described as a field and therefore does not come from the file.
    std::vector<std::string> Passes;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Field("Price", &Toy::Price);
    }

  protected:
    void OnInitialise() override { Passes.push_back("initialise"); }
    void OnProcess() override {
        Passes.push_back("process " + Name());
        // A negative price makes processing fail for one rule, which shows whether the others are
        // still handled.
        if (Price < 0) throw std::runtime_error("nothing is free");
    }
    void OnPostProcess() override { Passes.push_back("post-process"); }
};

// Adds nothing to Toy. It exists so that lookups can tell an exact type from a derived one.
class Ball : public Toy {
  public:
    template <class Type>
    static void Describe(Type& type) {
        Toy::Describe(type);
    }
};

class Room : public Storage::AbstractRule {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        // The dependencies name IToy twice and int once on purpose: the definition made from this
        // attribute must keep a single IToy and drop int.
        type.Mark(
            Model::DataModelAttribute{3,
                                      Model::DataModelMode::Save,
                                      "",
                                      {&Engine::TypeOf<IToy>(), &Engine::TypeOf<int>(), &Engine::TypeOf<IToy>()}});
    }
};

class SampleRules : public GameRules<SampleRules> {
  public:
    // The types this collection holds. LoadAllRules wants a definition for both of them.
    SampleRules() : GameRules(RuleKinds<IToy, Room>()) {}

    template <class Type>
    static void Describe(Type&) {}
};

}  // namespace Sample

namespace {

using namespace Sample;

class Rules : public testing::Test {
  protected:
    void Start() {
        // These two names form the folder "Tovrik/Wrenfold" in which Write puts the rule files.
        _content.Write("AppSettings.json", R"({"CompanyName": "Tovrik", "AppName": "Wrenfold"})");
        _stage = std::make_unique<Stage>(Engine::ApplicationSettings{.ContentRoots = {_content.Path}});
        RegisterRules();
        Engine::Register<IToy, Toy, Ball, Room, SampleRules>();
    }
    void Write(const std::string& file, const std::string& json) {
        _content.Write("Tovrik/Wrenfold/SampleRules/" + file + ".json", json);
    }
    void WriteDefinitions(const std::string& json) {
        // Definitions lie outside the folder of company and app, and are found by the name of the
        // collection.
        _content.Write("RuleCollections/SampleRulesDatasetDefinition.json", json);
    }

    TemporaryFolder _content;
    std::unique_ptr<Stage> _stage;
};

const std::string BothDefinitions = R"({"RuleCollectionType": "Sample.SampleRules", "Definitions": {
    "Sample.IToy": {"RuleType": "Sample.IToy"}, "Sample.Room": {"RuleType": "Sample.Room"}}})";

}  // namespace

TEST_F(Rules, WithAMistakeAreReportedAndTheOthersRead) {
    Write("ToyRules", R"({
  "Kite": {"$type": "Sample.Toy", "Price": 3},
  "Doll": {"$type": "Sample.Toy", "Prise": 4},
  "Drum": {"$type": "Sample.Toi"},
  "Room": {"$type": "Sample.Room"},
  "Bell": {"$type": "Sample.Toy", "Price": -1},
  "Ball": {"$type": "Sample.Ball", "Name": "Kite", "Price": 5}
})");
    Start();
    // Doll survives its unknown field and Bell its failed processing. Drum, of an unknown type,
    // and Room, of the wrong one, are left out.
    EXPECT_THAT(SampleRules::GetKeys<IToy>(), ElementsAre("Kite", "Doll", "Bell", "Ball"));
    EXPECT_THAT(SampleRules::GetSortedKeys<IToy>(), ElementsAre("Ball", "Bell", "Doll", "Kite"));
    // The key of the entry wins over the "Name" written inside it, which says Kite.
    EXPECT_EQ(SampleRules::Get<IToy>("Ball")->Name(), "Ball");
    EXPECT_EQ((SampleRules::GetAs<IToy, Toy>("Ball", true)->Price), 5);
    EXPECT_THAT(
        _stage->Errors(),
        ElementsAre(
            AllOf(HasSubstr("ToyRules.json:3: Doll.Prise"), HasSubstr("\"Prise\", the closest is \"Price\"")),
            AllOf(HasSubstr("ToyRules.json:4: Drum"), HasSubstr("\"Sample.Toi\", the closest is \"Sample.Toy\"")),
            HasSubstr("Sample.Room is no Sample.IToy"), HasSubstr("Processing of 'Bell': nothing is free")));
}

TEST_F(Rules, PassThroughTheirHooksInOrder) {
    Write("ToyRules", R"({"Kite": {"$type": "Sample.Toy"}})");
    Write("RoomRules", R"({"Attic": {}})");
    WriteDefinitions(BothDefinitions);
    Start();
    std::shared_ptr<IToy> before = SampleRules::Get<IToy>("Kite");
    EXPECT_TRUE(SampleRules::Instance().LoadAllRules());
    // Loading again builds new objects instead of changing the old ones, so a pointer taken
    // earlier keeps its rule alive and unchanged.
    EXPECT_NE(SampleRules::Get<IToy>("Kite"), before);
    EXPECT_EQ(before->Name(), "Kite") << "whoever holds a rule keeps it";
    // The object is new, so each hook ran exactly once for it. "process Kite" also shows that the
    // name is set before processing.
    EXPECT_THAT((SampleRules::GetAs<IToy, Toy>("Kite", false)->Passes),
                ElementsAre("initialise", "process Kite", "post-process"));
    EXPECT_THAT(_stage->Errors(), IsEmpty());
}

TEST_F(Rules, AreFoundByTypeAndName) {
    Write("ToyRules", R"({"Kite": {"$type": "Sample.Toy"}, "Ball": {"$type": "Sample.Ball"}})");
    Start();
    // Names are compared with their case.
    EXPECT_EQ(SampleRules::Get<IToy>("kite"), nullptr);
    // With the flag set, an unknown name gives the first rule of the file, which is also the
    // default key.
    EXPECT_EQ(SampleRules::Get<IToy>("Drum", true)->Name(), "Kite");
    EXPECT_EQ(SampleRules::GetDefaultKey<IToy>(), "Kite");
    // The flag decides whether derived types count: with it Kite and Ball are both a Toy, without
    // it just Kite is.
    EXPECT_EQ((SampleRules::GetAs<IToy, Toy>(true).size()), 2u);
    EXPECT_EQ((SampleRules::GetAs<IToy, Toy>(false).size()), 1u);
    EXPECT_THAT(_stage->Errors(), IsEmpty());

    std::vector<std::string> names = {"Ball", "Drum", "Kite"};
    EXPECT_EQ((SampleRules::GetAs<IToy, Toy>("Ball", false)), nullptr);
    EXPECT_EQ(SampleRules::GetMany<IToy>(names).size(), 2u);
    // Of the three names Ball alone is a Ball. Drum is asked for here and in the call before, yet
    // the list below reports it once.
    EXPECT_EQ((SampleRules::GetManyAs<IToy, Ball>(names, true).size()), 1u);
    EXPECT_FALSE(SampleRules::Contains<IToy>(""));
    EXPECT_THAT(_stage->Errors(), ElementsAre(HasSubstr("Rule 'Ball' could not be cast to target: 'Sample.Toy"),
                                              HasSubstr("Rule 'Drum' does not exist in file: ToyRules"),
                                              HasSubstr("Rule 'Kite' could not be cast to target: 'Sample.Ball"),
                                              HasSubstr("Rule was invalid, rule name was null")));

    EXPECT_EQ(SampleRules::Require<IToy>("Kite"), SampleRules::Get<IToy>("Kite"));
    // Require fails on an unknown name instead of returning null. Guard turns that failure into an
    // entry in the error list.
    Engine::Guard(nullptr, "flying", [] { SampleRules::Require<IToy>("Kits"); });
    EXPECT_THAT(_stage->Errors().back(), HasSubstr("ToyRules has no rule \"Kits\", the closest is \"Kite\""));
}

TEST_F(Rules, OfAFolderThatIsEmptyOrElsewhereAreNotMissingInSilence) {
    // A file without any text is reported, unlike one that holds an empty object.
    Write("ToyRules", "");
    Start();
    EXPECT_THAT(SampleRules::Get<IToy>(), IsEmpty());
    EXPECT_THAT(_stage->Errors(), ElementsAre(HasSubstr("ToyRules.json: the file is empty")));

    _stage.reset();
    // The settings now point to a folder without rules, while the files of Tovrik/Wrenfold are
    // still there. The Stage before has to end first, and a new one reads the changed names.
    _content.Write("AppSettings.json", R"({"CompanyName": "Ours", "AppName": "Farm"})");
    _stage = std::make_unique<Stage>(Engine::ApplicationSettings{.ContentRoots = {_content.Path}});
    SampleRules::Get<IToy>();
    EXPECT_THAT(_stage->Errors(), Contains(HasSubstr("There are no rules below 'Ours/Farm'")));
}

TEST_F(Rules, AreInitialisedByTheirFirstUse) {
    Start();
    // Asking is itself a use, so the answer is already true although no rule has been fetched.
    EXPECT_TRUE(SampleRules::IsInitialised());
    EXPECT_TRUE(InternalProperties::IsInitialised());
}

TEST_F(Rules, NeedADefinitionForEveryType) {
    Write("ToyRules", "{}");
    Write("RoomRules", "{}");
    // Room is left out although the collection holds it, so loading fails even with both rule
    // files in place.
    WriteDefinitions(R"({"Definitions": {"Sample.IToy": {"RuleType": "Sample.IToy"}}})");
    Start();
    EXPECT_FALSE(SampleRules::Instance().LoadAllRules());
    EXPECT_THAT(_stage->Errors(), ElementsAre(HasSubstr("There is not definition for: Sample.Room"),
                                              HasSubstr("Rules failed to load - loaders are : 2")));
    EXPECT_EQ(SampleRules::LoadCached(Engine::TypeOf<GameProperty>()), nullptr);
    EXPECT_EQ(SampleRules::Instance().GetLoadedTypes().size(), 2u) << "an unknown type reloads nothing";
}

TEST_F(Rules, OfABrokenFileAreNone) {
    // The value after the colon is missing. One bad entry costs just that entry, but a file that
    // cannot be parsed gives no rules and fails the whole load, even with RoomRules in order.
    Write("ToyRules", R"({"Kite": )");
    Write("RoomRules", "{}");
    WriteDefinitions(BothDefinitions);
    Start();
    EXPECT_FALSE(SampleRules::Instance().LoadAllRules());
    EXPECT_THAT(SampleRules::Get<IToy>(), IsEmpty());
    EXPECT_THAT(_stage->Errors(), ElementsAre(HasSubstr("Failed to deserialize rule collection 'SampleRules/ToyRules'"),
                                              HasSubstr("Rules failed to load")));
}

TEST_F(Rules, LieWhereTheirDefinitionSays) {
    Start();
    Sodal::RuleDefinition definition;
    // Built from the attribute of Room alone, as no definition file has been written yet.
    EXPECT_TRUE(Sodal::RuleDefinition::TryCreate(Engine::TypeOf<Room>(), definition));
    EXPECT_EQ(definition.StorageID(), "Sample.Room_Json_PlayerPref_");
    EXPECT_EQ(definition.DataModelVersion, 3);
    EXPECT_THAT(definition.Dependencies, ElementsAre(&Engine::TypeOf<IToy>()));
    EXPECT_THAT(_stage->Errors(), IsEmpty());
    // A type without the attribute cannot have a definition, which is the first error in the list
    // below.
    EXPECT_FALSE(Sodal::RuleDefinition::TryCreate(Engine::TypeOf<Storage::AbstractRule>(), definition));

    WriteDefinitions(R"({"Definitions": {"Sample.Room": {"RuleType": "Sample.Room", "Location": "PlayerPref"}}})");
    Sodal::RuleDatasetDefinition dataset;
    // Reads the same file with either flag, so the two results differ by nothing but the flag.
    auto read = [&](bool onlyShipped) {
        EXPECT_TRUE(
            AbstractRules::TryLoadRuleCollectionDatasetDefinition(Engine::TypeOf<SampleRules>(), dataset, onlyShipped));
        return dataset.Find(Engine::TypeOf<Room>());
    };
    // The file says PlayerPref, but when shipped rules are asked for the location is turned into
    // Resource.
    EXPECT_EQ(read(true)->Location, Storage::StorageLocationType::Resource);
    // The file gives a location and no mode. The attribute of Room asks for saving, so the
    // mismatch is reported and the mode becomes Save.
    EXPECT_EQ(read(false)->DataModelMode, Model::DataModelMode::Save);
    EXPECT_THAT(_stage->Errors(),
                ElementsAre(HasSubstr("Rule AbstractRule does not have the attribute DataModelAttribute"),
                            HasSubstr("!!!!Expected rule to be saved for: Room DontSave to PlayerPref")));
}

TEST_F(Rules, AchievementsHaveAnInternalFlag) {
    _content.Write("Tovrik/Wrenfold/InternalProperties/GamePropertyRules.json",
                   R"({"First": {"Name": "First", "Value": true}})");
    _content.Write("Tovrik/Wrenfold/FrameworkRules/AchievementRules.json", R"({
        "First": {"$type": "Vantor.Storage.Achievement", "IsUnlocked": true, "TitleKey": "first"},
        "Second": {"$type": "Vantor.Storage.Achievement"}})");
    Start();
    // The file says that First is unlocked, but that value is not taken over, while the title key
    // is.
    EXPECT_FALSE(FrameworkRules::Get<Storage::IAchievement>("First")->IsUnlocked());
    EXPECT_EQ(FrameworkRules::Get<Storage::IAchievement>("First")->TitleKey(), "first");
    // Gives each achievement its flag among the internal properties. First keeps its shipped true.
    // Second gets a new false, which is why the default of true does not come back.
    FrameworkRules::Instance().PostProcess();
    EXPECT_TRUE(InternalProperties::Get("First", false));
    EXPECT_FALSE(InternalProperties::Get("Second", true));
}

TEST(RuleUtil, NamesFilesAfterTypes) {
    Stage stage;
    EXPECT_EQ(RuleUtil::GetRuleFilename(Engine::TypeOf<IGameEvent>()), "GameEventRules");
    EXPECT_EQ(RuleUtil::GetRuleFilename(Engine::TypeOf<GameProperty>()), "GamePropertyRules");
    EXPECT_EQ(RuleUtil::GetRuleFilename(Engine::TypeOf<Storage::AbstractRule>()), "AbstractRules");
    // Happy is one letter away from "Hapy" and Hippy is two.
    EXPECT_EQ(RuleUtil::FindClosestMatch("Hapy", std::vector<std::string>{"Sad", "Happy", "Hippy"}), "Happy");
    // Both candidates differ from "cat" in one letter, so the earlier one wins.
    EXPECT_EQ(RuleUtil::FindClosestMatch("cat", std::vector<std::string>{"bat", "cab"}), "bat");
    EXPECT_EQ(RuleUtil::FindClosestMatch("cat", std::vector<std::string>{}), "");
}
