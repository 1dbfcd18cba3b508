/*
 * Tests the store of global properties on real content files: creating, changing and observing
 * properties, and saving them to the preferences and back. The fixture ships the rule files,
 * starts a Stage and then registers the rules. Calling Start again stands for a new run, because
 * the content and data folders outlive the Stage. Failures arrive in the Stage's error list or as
 * a false result, so tests compare these as well as the values.
 */
#include <gmock/gmock.h>

#include "engine/storage/preferences.h"
#include "engine/types/json.h"
#include "framework/rules/properties/game_property_condition.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/properties/internal_properties.h"
#include "framework/rules/register_rules.h"
#include "tests/framework/rules/property_content.h"
#include "tests/stage.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class Store : public testing::Test {
  protected:
    Store() {
        // Day with the value 1 is what the tests count from. The files have to exist before Start.
        Ship("GlobalProperties", R"({"Day": {"Name": "Day", "Value": 1}})");
        Ship("InternalProperties", "{}");
        Start();
    }

    void Ship(const std::string& store, const std::string& json) {
        _content.Write("Tovrik/Wrenfold/" + store + "/GamePropertyRules.json", json);
    }
    /// A new run: what was flushed before is kept in the data folder.
    void Start() {
        // The old Stage must be gone before the next one is built. Assignment alone would
        // construct the new one while the old still holds the data folder.
        _stage.reset();
        _stage = std::make_unique<Stage>(
            Engine::ApplicationSettings{.ContentRoots = {_content.Path}, .DataFolder = _data.Path});
        RegisterRules();
    }
    /// As a save does it.
    Sodal::RuleDatasetDefinition SaveDefinition() {
        Sodal::RuleDatasetDefinition dataset;
        AbstractRules::TryLoadRuleCollectionDatasetDefinition(Engine::TypeOf<GlobalProperties>(), dataset, false);
        // The definitions are changed by reference, so the dataset that is returned carries the
        // subdirectory, which becomes part of the preference key in SavedKey.
        for (auto& [type, definition] : dataset.Definitions) definition.Subdirectory = "GameAutosave_AutoSave";
        return dataset;
    }

    PropertyContent _content;
    TemporaryFolder _data;
    // Declared last and so destroyed first, while the folders it works in still exist.
    std::unique_ptr<Stage> _stage;
};

// Company and app name come first, joined by dots. The subdirectory follows the content path
// without a separator, then come the store and its rule file.
const std::string SavedKey = "Tovrik.Wrenfold.Tovrik/WrenfoldGameAutosave_AutoSave.GlobalProperties/GamePropertyRules";

}  // namespace

TEST_F(Store, CreatesWhatIsReadOrWritten) {
    EXPECT_EQ(GlobalProperties::Get("Day", 7), 1);
    // Reading with a default creates the property, so the 7 in the next line comes too late and 5
    // stays.
    EXPECT_EQ(GlobalProperties::Get("Coins", 5), 5);
    EXPECT_EQ(GlobalProperties::Get("Coins", 7), 5);
    EXPECT_EQ(GlobalProperties::Get<std::string>("Nickname"), "");
    // Reading without a default created nothing. The next two lines show that names depend on case
    // and that the two stores are separate.
    EXPECT_FALSE(GlobalProperties::Has("Nickname"));
    EXPECT_FALSE(GlobalProperties::Has("coins"));
    EXPECT_FALSE(InternalProperties::Has("Coins"));

    GlobalProperties::Set("Code", "007");
    GlobalProperties::Toggle("Rain");
    GlobalProperties::Add("Coins", 3);
    // Text stays text: as a number, "007" would lose its zeros.
    EXPECT_EQ(GlobalProperties::Get("Code", std::string()), "007");
    // The default is the opposite of the expected value here and after the second Toggle, so a
    // missing property could not pass for a stored one.
    EXPECT_TRUE(GlobalProperties::Get("Rain", false));
    GlobalProperties::Toggle("Rain");
    EXPECT_FALSE(GlobalProperties::Get("Rain", true));
    EXPECT_EQ(GlobalProperties::Get("Coins", 0), 8);
    EXPECT_THAT(_stage->Errors(), IsEmpty());

    GlobalProperties::Set("", 1);
    GlobalProperties::Toggle("");
    // An empty name gives the zero of the type, not the default of 3.
    EXPECT_EQ(GlobalProperties::Get("", 3), 0);
    EXPECT_THAT(_stage->Errors(), ElementsAre(HasSubstr("Could not set property because the name was null"),
                                              HasSubstr("Could not toggle property because the name was null"),
                                              HasSubstr("Could not get property because the name was null")));
}

TEST_F(Store, NamesTheClosestToOneThatIsMissing) {
    GlobalProperties::Set("Weather", 1);
    // "Wether" lacks one letter of "Weather", while the shipped Day is much further away.
    GlobalProperties::Instance().LogMissingPropertyError("Wether", false);
    EXPECT_THAT(_stage->Errors(), ElementsAre(HasSubstr("<i>GamePropertyRules</i>. Closest Match was <b>Weather</b>")));
}

TEST_F(Store, KeepsItsOwnPropertyWhenGivenAnother) {
    std::shared_ptr<GameProperty> day = GlobalProperties::Instance()["Day"];
    // Add puts the given value on top of the stored one, 1 + 5 = 6. The pointer fetched before
    // sees it, so the store kept its own object.
    GlobalProperties::Add(std::make_shared<GameProperty>("Day", 5));
    EXPECT_EQ(day->Get<int>(), 6);
    GlobalProperties::Set(std::make_shared<GameProperty>("Day", 2));
    EXPECT_TRUE(GlobalProperties::Contains(*day));
    EXPECT_EQ(day->Get<int>(), 2);
    auto coins = std::make_shared<GameProperty>("Coins", 4);
    // No property of this name exists yet, so Set takes the new one in.
    GlobalProperties::Set(coins);
    EXPECT_TRUE(GlobalProperties::Contains(*coins));

    GamePropertyCondition isSecond("Day", ConditionalOperator::Equal, 2);
    EXPECT_TRUE(GlobalProperties::Evaluate("Day", &isSecond));
    // A property that does not exist fails the condition without an error.
    EXPECT_FALSE(GlobalProperties::Evaluate("Night", &isSecond));
    EXPECT_THAT(_stage->Errors(), IsEmpty());
}

TEST_F(Store, PulsesTheOthersWhenAnObserverFails) {
    GlobalProperties::Set("Coins", 4);
    std::vector<std::string> seen;
    GlobalProperties::Register("Day", PropertyObserver([](GameProperty&) { throw std::runtime_error("too early"); }));
    PropertyObserver see([&](GameProperty& property) {
        seen.push_back(property.Name());
        // Creates a property in the middle of the pulse, so the walk over the listeners must
        // withstand a store that grows under it.
        GlobalProperties::Get("Made while pulsing", 1);
    });
    GlobalProperties::Register("Coins", see);
    // Registering for a name that is not there calls nothing later and reports nothing.
    GlobalProperties::Register("Missing", see);
    GlobalProperties::PulseAllListeners();
    EXPECT_THAT(seen, ElementsAre("Coins"));
    EXPECT_THAT(_stage->Errors(), ElementsAre(HasSubstr("too early"), HasSubstr("when pulsing property 'Day'")));
    GlobalProperties::Instance().DeregisterAll();
    GlobalProperties::Set("Coins", 5);
    EXPECT_EQ(seen.size(), 1u);
}

TEST_F(Store, ForgetsTheObserversOfARoomThatIsGone) {
    struct Lamp : Engine::Component {
        void OnDay(GameProperty&) { ++*Calls; }
        // The count lives outside the component, since it is read after the lamp has been
        // destroyed.
        int* Calls = nullptr;
    };
    int calls = 0;
    Engine::Ref<Lamp> lamp = _stage->Add<Lamp>();
    lamp->Calls = &calls;
    GlobalProperties::Register("Day", PropertyObserver(lamp, &Lamp::OnDay));
    GlobalProperties::Set("Day", 2);
    Engine::Destroy(lamp->GameObject());
    _stage->Frame();
    GlobalProperties::Set("Day", 3);
    // The change to 2 is counted, the change to 3 comes after the lamp is gone.
    EXPECT_EQ(calls, 1);
}

TEST_F(Store, ComesBackFromASaveWithWhatIsNewSince) {
    GlobalProperties::Set("Day", 12);
    GlobalProperties::Set("Code", "007");
    GlobalProperties::Set("Hope", 1.0f);
    Sodal::RuleDatasetDefinition saved = SaveDefinition();
    EXPECT_TRUE(GlobalProperties::Instance().SaveAllRules(saved));
    EXPECT_TRUE(Engine::Preferences().Has(SavedKey));
    // The definition goes through text, as it would in a stored save, because the next run has
    // nothing else to go by.
    std::string definition = Engine::ToJson(saved, Engine::RuleStyle);

    Ship("GlobalProperties", R"({"Day": {"Name": "Day", "Value": 1}, "Fish": {"Name": "Fish", "Value": 3}})");
    Start();
    saved = Engine::FromJson<Sodal::RuleDatasetDefinition>(definition);
    // Set before the load, so it must vanish: the keys below do not contain it.
    GlobalProperties::Set("From another game", 1);
    EXPECT_TRUE(GlobalProperties::Instance().LoadAllRules(saved));
    // Saved properties come first in their saved order. Fish, which was shipped after the save, is
    // appended, and for Day the saved 12 wins over the shipped 1.
    EXPECT_THAT(GlobalProperties::GetKeys(), ElementsAre("Day", "Code", "Hope", "Fish"));
    EXPECT_EQ(GlobalProperties::Get("Day", 0), 12);
    EXPECT_EQ(GlobalProperties::Get("Code", std::string()), "007");
    EXPECT_EQ(GlobalProperties::Get("Hope", 0.0f), 1.0f);
    EXPECT_EQ(GlobalProperties::Get("Fish", 0), 3);
    EXPECT_TRUE(GlobalProperties::Instance().IsNewerThanSave("Fish"));
    EXPECT_FALSE(GlobalProperties::Instance().IsNewerThanSave("Day"));

    // Without a definition the shipped rules are read again, which resets Day from 12 to 1.
    EXPECT_TRUE(GlobalProperties::Instance().LoadAllRules()) << "a new game";
    EXPECT_EQ(GlobalProperties::Get("Day", 0), 1);
    EXPECT_THAT(_stage->Errors(), IsEmpty());
}

TEST_F(Store, DoesNotTakeALostSaveForAnEmptyOne) {
    Sodal::RuleDatasetDefinition saved = SaveDefinition();
    // Nothing was stored under this key. The load has to fail here, or a lost save would look like
    // a game without properties.
    EXPECT_FALSE(GlobalProperties::Instance().LoadAllRules(saved));
    Engine::Preferences().Set(SavedKey, "{\"Day\": ");
    EXPECT_FALSE(GlobalProperties::Instance().LoadAllRules(saved));
    EXPECT_THAT(_stage->Errors(),
                ElementsAre(HasSubstr("No data could be deserialized"), HasSubstr("Failed to deserialize")));
    EXPECT_EQ(GlobalProperties::Get("Day", 0), 1) << "the game can go on with the shipped ones";
}
