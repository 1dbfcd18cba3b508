#include <gmock/gmock.h>

#include <array>
#include <climits>
#include <sstream>

#include "engine/register_engine.h"
#include "framework/core/managed_behaviour.h"
#include "framework/core/match.h"
#include "framework/core/register_core.h"
#include "framework/core/settings/app_settings.h"
#include "framework/events/messages/framework_messages.h"
#include "framework/events/messages/message.h"
#include "framework/events/register_events.h"
#include "framework/rules/properties/game_property_condition.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/records/constants_loader.h"
#include "framework/rules/records/constants_util.h"
#include "framework/rules/register_rules.h"
#include "framework/util/collections/collection_conversion.h"
#include "framework/util/collections/collection_lookup.h"
#include "framework/util/collections/collection_random.h"
#include "framework/util/collections/collection_text.h"
#include "framework/util/collections/weak_dictionary.h"
#include "framework/util/text/compression_extensions.h"
#include "framework/util/text/string_extensions.h"
#include "framework/util/types/type_alias.h"
#include "framework/util/types/type_util.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Vantor;
using namespace CollectionExtension;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

enum class Bell { Door, School };

struct IPet {
    virtual ~IPet() = default;
};
struct Animal {
    virtual ~Animal() = default;
};
struct Cat : Animal, virtual IPet {};

Engine::Task Stumble() {
    co_await Engine::NextFrame();
    throw std::runtime_error("Oops");
}

class UnusualCalls : public testing::Test {
  protected:
    UnusualCalls() {
        content.Write("AppSettings.json", R"({"CompanyName": "Tovrik", "AppName": "Wrenfold"})");
        content.Write("TypeAliasList.json", R"({"int": "int", "scene": "Vantor.AddSceneEvent, Wrenfold"})");
        Engine::RegisterEngine();
        RegisterCore();
        RegisterEvents();
        RegisterRules();
    }

    TemporaryFolder content;
    Stage stage{{.ContentRoots = {content.Path}}};
};

}  // namespace

TEST_F(UnusualCalls, APausableTaskThatThrowsHasFailed) {
    auto task = stage.Add<ManagedBehaviour>()->StartPausableCoroutine(Stumble());
    stage.Frame();
    EXPECT_EQ(task.Result(), Engine::TaskResult::Failed);
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("Oops")));
}

TEST_F(UnusualCalls, AskingForTheFirstDropsAllThatAreGone) {
    Utils::WeakDictionary<int, Engine::SceneObject> objects;
    auto early = Engine::SceneObject::Create("Early");
    objects.Add(1, early);
    objects.Add(2, Engine::SceneObject::Create("Late"));
    Engine::Destroy(early);
    stage.Frame();
    EXPECT_EQ(objects.First()->Name(), "Late");
    EXPECT_THAT(objects.Keys(), ElementsAre(2));
}

TEST_F(UnusualCalls, MessageNamesAreThoseOfTheirOwnFirstRequest) {
    auto& messages = Events::MessageManager::Instance();
    EXPECT_THAT(messages.MessageTypes(), IsEmpty());
    messages.GetDispatcher<Messages::EventFired>();
    EXPECT_THAT(messages.MessageNames(), ElementsAre(HasSubstr("EventFired")));
}

TEST_F(UnusualCalls, SettingsLoadBeforeAnyPreferenceWasUsed) {
    EXPECT_EQ(AppSettings::LoadOrGetCached()->AppName, "Wrenfold");
}

TEST_F(UnusualCalls, AHitMayHaveLostItsTransform) {
    struct Hit {
        Engine::Vector3 Point;
        Engine::Ref<Engine::Transform> Transform;
    } hit;
    const auto origin = Engine::SceneObject::Create("Origin")->Transform();
    EXPECT_TRUE(Match::TryFindClosest(std::vector<Hit>(1), origin, hit));
    EXPECT_FALSE(Match::TryFindClosestMatch(std::vector<Hit>(1), origin, hit, Match::If(true)));
}

TEST_F(UnusualCalls, AReceiverMayAddToTheListThatItStandsIn) {
    struct Recruiter : IMessageReceiver<Bell> {
        std::vector<Recruiter*> All{this, this};
        int Heard = 0;
        void OnMessage(Bell) override {
            ++Heard;
            All.assign(1000, nullptr);
        }
    } recruiter;
    Message::DeliverToMany(recruiter.All, Bell::Door);
    EXPECT_EQ(recruiter.Heard, 2);
}

TEST_F(UnusualCalls, Collections) {
    std::vector<int> numbers{1, 2};
    EXPECT_FALSE(ExistsAt(numbers, INT_MAX));
    EXPECT_THAT(TakeFrom(numbers, INT_MAX), IsEmpty());
    Swap(numbers, 0, INT_MAX);
    EXPECT_THAT(numbers, ElementsAre(1, 2));
    EXPECT_EQ(FindMax(std::vector<int>{1, 2}, [](int number) { return 2 * number; }), 4);

    const std::vector<std::any> mixed{1, std::string("two"), true};
    EXPECT_THAT(ToStringArray(CreateList(mixed)), ElementsAre("1", "two", "True"));
    EXPECT_THAT(ToStringArray(LimitSize(mixed, 1)), ElementsAre("1"));
    EXPECT_THAT(ToStringArray(TakeFrom(mixed, 2)), ElementsAre("True"));
    EXPECT_EQ(TextForm(Bell::School), "School");

    const std::vector<std::shared_ptr<Animal>> animals{std::make_shared<Cat>()};
    EXPECT_TRUE(FindFirstOfType(animals, Engine::TypeOf<Animal>()));
    EXPECT_FALSE(FindFirstOfType(animals, Engine::TypeOf<IPet>()));
}

TEST_F(UnusualCalls, TypesAndTexts) {
    const Engine::TypeInfo* type = nullptr;
    EXPECT_TRUE(TypeAlias::TryGetType("scene", type));
    EXPECT_TRUE(TypeUtil::FindType("IAudioEvent"));
    const Engine::TypeInfo& array = Engine::TypeOf<std::array<int, 3>>();
    EXPECT_EQ(TypeUtil::GetElementTypeOfListType(&array), &Engine::TypeOf<int>());
    EXPECT_EQ(std::any_cast<double>(TypeUtil::GetDefaultValue(Engine::TypeOf<double>())), 0);
    EXPECT_TRUE(TypeUtil::GetDefaultValue(Engine::TypeOf<Engine::Vector3>()).has_value());
    EXPECT_FALSE(TypeUtil::GetDefaultValue(Engine::TypeOf<std::string>()).has_value());

    EXPECT_TRUE(StringExtensions::EqualsInvariant("Caf\u00e9", "CAFE\u0301"));
    std::istringstream stream("+/v8 and more");
    EXPECT_EQ(CompressionExtensions::GetTextFromStream(stream), "+/v8 and more");
}

TEST_F(UnusualCalls, ResourcesThatHoldNothing) {
    content.Write("Empty.json", "");
    content.Write("Null.json", "null");
    std::vector<std::string> texts;
    EXPECT_FALSE(Sodal::ConstantsUtil::TryLoad("Empty", texts));
    EXPECT_FALSE(Sodal::ConstantsUtil::TryLoad("Null", texts));
    EXPECT_THAT(Sodal::LoadConstants("Empty"), IsEmpty());
    EXPECT_FALSE(GlobalProperties::Instance().LoadAllRules());
    EXPECT_THAT(stage.Errors(), ElementsAre("Found no: Empty", HasSubstr("DatasetDefinition is null")));
}

TEST_F(UnusualCalls, PropertiesLinkAndHaveDefaults) {
    GameProperty day("Day", 3);
    auto place = std::make_shared<PropertyValue>();
    EXPECT_TRUE(day.Link(place));
    day.Set(4);
    EXPECT_EQ(*place, PropertyValue(3));
    EXPECT_FALSE(day.Link({}));
    EXPECT_EQ(GameProperty::GetDefaultValue<int>()->Name(), "DefaultInt");
    EXPECT_FALSE(GameProperty::GetDefaultValue<double>());
    EXPECT_EQ(GamePropertyCondition(day, "morethan").Operator(), ConditionalOperator::MoreThan);
    EXPECT_THROW(GamePropertyCondition(day, "Sideways"), std::invalid_argument);
}
