/*
 * Checks how a game property gets its type, keeps it through JSON, changes its value, tells its
 * observers and answers conditions. Values start as text, JSON or C++ values and are fitted to the
 * type of the property, which is named by an alias or guessed from the text. Most misfits are
 * logged and answered with a default or false rather than thrown, so many tests end by comparing
 * the errors in the stage's log. The fixture registers the rules and the aliases that the JSON
 * names.
 */
#include "framework/rules/properties/game_property.h"

#include <gmock/gmock.h>

#include "engine/types/json.h"
#include "framework/rules/properties/game_property_condition.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/register_rules.h"
#include "framework/util/types/type_alias.h"
#include "tests/stage.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace Sample {

// The gap before 5 gives the tests numbers without a name, such as 4, and shows that a value is
// not its position in the list.
enum class Period { Undefined, EarlyMorning, Evening = 5 };
enum class Weather { Sun, Rain };

}  // namespace Sample
using Sample::Period;
using Sample::Weather;

class Properties : public testing::Test {
  protected:
    // The aliases have to be known before `Read` meets them in a "Type". `Weather` is left out on
    // purpose of these, because one test gives it an alias of its own.
    Properties() {
        RegisterRules();
        TypeAlias::Add("int", Engine::Described<int>());
        TypeAlias::Add("float", Engine::Described<float>());
        TypeAlias::Add("string", Engine::Described<std::string>());
        TypeAlias::Add("bool", Engine::Described<bool>());
        TypeAlias::Add("Period", Engine::Described<Period>());
    }

    /// As a rule file holds it.
    std::shared_ptr<GameProperty> Read(const std::string& json) {
        auto property = std::make_shared<GameProperty>(Engine::FromJson<GameProperty>(json));
        property->Process();
        return property;
    }

    Stage _stage;
};

TEST_F(Properties, TextsWithoutATypeGetTheOneTheyLookLike) {
    struct Case {
        const char* Text;
        PropertyValue Value;
    };
    // Whole numbers become int only if they fit: 3000000000 is beyond 2147483647 and turns into a
    // float. A decimal point or an exponent also makes a float, commas between thousands are
    // skipped, and 50% is 0.5. Text that fits nothing stays text, such as "0x10" and "inf", but
    // "abc%" yields a value that is not set.
    for (const Case& expected : std::initializer_list<Case>{{"1", 1},
                                                            {" 7 ", 7},
                                                            {"TRUE", true},
                                                            {"1.0", 1.0f},
                                                            {"-1,000.5", -1000.5f},
                                                            {"1e3", 1000.0f},
                                                            {"3000000000", 3000000000.0f},
                                                            {"50%", 0.5f},
                                                            {"Infinity", HUGE_VAL},
                                                            {"inf", "inf"},
                                                            {"0x10", "0x10"},
                                                            {"Morning", "Morning"},
                                                            {"", ""},
                                                            {"abc%", PropertyValue()}})
        EXPECT_EQ(PropertyValue::Parse(expected.Text), expected.Value) << expected.Text;
}

TEST_F(Properties, KeepValueAndTypeWhenTheyAreStored) {
    for (const PropertyValue& value :
         std::initializer_list<PropertyValue>{3, 2.0f, 0.1f, 0, true, false, "5", "007", "True", "50%", "abc%", "",
                                              Period::Evening, Engine::EnumValue{&Engine::Described<Period>(), 4}}) {
        // Texts like "5", "True" and "50%" look like other types, so they come back as text only
        // if the type is kept along with the value. The enumeration value 4 has no name and must
        // survive as well.
        GameProperty property("Name", value);
        auto read = Read(Engine::ToJson(property, Engine::RuleStyle));
        EXPECT_EQ(read->Value(), value) << value.ToString();
        EXPECT_EQ(read->Type(), value.Type());
    }
    EXPECT_THAT(_stage.Errors(), IsEmpty());
}

TEST_F(Properties, TheNamedTypeDecidesWhatIsRead) {
    // The named type wins over the form of the JSON value: 3 becomes 3.0 for a float, and 3.0
    // becomes 3 for an int. Enumeration names are read regardless of case, and a missing value
    // gives 0.
    EXPECT_EQ(Read(R"({"Name":"A","Value":3,"Type":"float"})")->Value(), 3.0f);
    EXPECT_EQ(Read(R"({"Name":"A","Value":3.0,"Type":"int"})")->Value(), 3);
    EXPECT_EQ(Read(R"({"Name":"A","Value":"evening","Type":"Period"})")->Value(), Period::Evening);
    EXPECT_EQ(Read(R"({"Name":"A","Type":"int"})")->Value(), 0);
    EXPECT_THAT(_stage.Errors(), IsEmpty());

    // A value that does not fit its type is logged and replaced by the default: 0 for an int, the
    // first entry for an enumeration.
    EXPECT_EQ(Read(R"({"Name":"A","Value":"soon","Type":"int"})")->Value(), 0);
    EXPECT_EQ(Read(R"({"Name":"A","Value":"soon","Type":"Period"})")->Value(), Period::Undefined);
    EXPECT_THAT(_stage.Errors(), ElementsAre(HasSubstr("different: string vs int"), HasSubstr("Defaulting to first")));
    // An unknown alias is only a warning that suggests the closest known one. The value is kept as
    // the text it was.
    EXPECT_EQ(Read(R"({"Name":"A","Value":"Evening","Type":"Peroid"})")->Value(), "Evening");
    EXPECT_THAT(_stage.Warnings(),
                ElementsAre(HasSubstr("A could not find the type alias: \"Peroid\", the closest is \"Period\"")));
}

TEST_F(Properties, OfATypeWhoseAliasHasChangedAreReadFromOlderSaves) {
    // Registered under its own name and then given the alias "Sky". The JSON still says "Weather",
    // which is found through the type name, and the property takes on the current alias.
    Engine::Register<Weather>();
    TypeAlias::Add("Sky", Engine::Described<Weather>());
    const auto property = Read(R"({"Name":"A","Value":"Rain","Type":"Weather"})");
    EXPECT_EQ(property->Value(), Weather::Rain);
    EXPECT_EQ(property->TypeAliasName(), "Sky");
    EXPECT_THAT(_stage.Warnings(), IsEmpty());
}

TEST_F(Properties, TellObserversOfEveryChangeOnce) {
    GameProperty day("Day", 1);
    std::vector<std::string> seen;
    PropertyObserver first([&](GameProperty& property) { seen.push_back("first " + property.Value().ToString()); });
    PropertyObserver second([&](GameProperty&) { seen.push_back("second"); });
    day.Register(first);
    day.Register(second);
    // Registering again does not add a second entry but moves the observer to the end, so "second"
    // is told before "first".
    day.Register(first);
    // Setting the value it already has succeeds, but nobody is told, so only the change to 2 shows
    // up in the list.
    EXPECT_TRUE(day.Set(1));
    EXPECT_TRUE(day.Set(2));
    EXPECT_THAT(seen, ElementsAre("second", "first 2"));
    day.DeregisterAll();
    day.Set(3);
    // Still the two entries from before, since the change to 3 had no observers left.
    EXPECT_EQ(seen.size(), 2u);
}

TEST_F(Properties, Change) {
    GameProperty number("Number", 2147483647), share("Share", 0.9f), text("Text", "ab"), truth("Truth", true);
    // One above the largest int wraps round to the smallest. That is written below as -2147483647
    // - 1, because 2147483648 itself does not fit an int.
    number.Add(1);
    // The sum would be 1.2, but the result stops at 1.0.
    share.Add(0.3f);
    text.Add("c");
    truth.Toggle();
    EXPECT_EQ(number.Get<int>(), -2147483647 - 1);
    EXPECT_EQ(share.Get<float>(), 1.0f);
    EXPECT_EQ(text.Get<std::string>(), "abc");
    EXPECT_FALSE(truth.Get<bool>());

    GameProperty period("Period", Period::Undefined);
    // A text is turned into the enumeration value regardless of case. An unknown name throws here
    // instead of being logged, so the error list stays empty.
    EXPECT_TRUE(period.Set("evening"));
    EXPECT_TRUE(period.HasValue(Period::Evening));
    EXPECT_THROW(period.Set("Noon"), std::invalid_argument);
    // The space in the text is ignored when it is matched with `EarlyMorning`.
    EXPECT_EQ(GameProperty("Period", "Early Morning").Get<Period>(), Period::EarlyMorning);
    EXPECT_THAT(_stage.Errors(), IsEmpty());
}

TEST_F(Properties, RefuseWhatDoesNotFit) {
    GameProperty fixed("Fixed", 1, PropertyAccess::Read), unset;
    // Refused although the value would not change: read-only is checked without regard to the
    // value.
    EXPECT_FALSE(fixed.Set(1));
    // The second argument gets past read-only, but not past the type: 2.5 is still refused for an
    // int.
    EXPECT_TRUE(fixed.Set(2, true));
    EXPECT_FALSE(fixed.Set(2.5, true));
    EXPECT_FALSE(unset.Set(1));
    // The property holds the int 2, but asking for a float does not convert it. It logs an error
    // and gives 0.
    EXPECT_EQ(fixed.Get<float>(), 0.0f);
    EXPECT_THAT(_stage.Errors(), ElementsAre(HasSubstr("'Fixed' could not be set because it was read-only"),
                                             HasSubstr("a value of : 'float'"), HasSubstr("is was not setup"),
                                             HasSubstr("output type 'float' was not assignable")));
}

TEST_F(Properties, CompareAsScriptsWriteIt) {
    GameProperty day("Day", 3), share("Share", 0.5), text("Text", "abc"), truth("Truth", true),
        period("Period", Period::Evening);
    struct Case {
        const GameProperty& Property;
        const char* Operator;
        const char* Value;
        bool Passes;
    };
    // The text is read as the type of the property before comparing. Case matters for texts, but
    // not for truth values or enumeration names, and an enumeration can also be compared by its
    // number, as with "5" for `Evening`.
    for (const Case& expected : std::initializer_list<Case>{{day, "==", "3", true},
                                                            {day, "<", "3", false},
                                                            {day, ">=", "3", true},
                                                            {share, "==", "0.5", true},
                                                            {share, "!=", "0.5", false},
                                                            {text, "==", "ABC", false},
                                                            {text, "<", "\u00e4\u00e4\u00e4\u00e4", true},
                                                            {text, ">", "\u00e4\u00e4\u00e4", false},
                                                            {truth, "==", "TRUE", true},
                                                            {period, "==", "evening", true},
                                                            {period, "!=", "5", false}})
        EXPECT_EQ(expected.Property.Evaluate(expected.Operator, expected.Value), expected.Passes)
            << expected.Property.Name() << expected.Operator << expected.Value;
    EXPECT_THAT(_stage.Errors(), IsEmpty());

    // Each of these logs one error and answers false: "3.0" is no int, "=" is no operator, and
    // truth values have no order.
    EXPECT_FALSE(day.Evaluate("==", "3.0"));
    EXPECT_FALSE(day.Evaluate("=", "3"));
    EXPECT_FALSE(truth.Evaluate("<", "true"));
    EXPECT_THAT(_stage.Errors(),
                ElementsAre(HasSubstr("Error parsing value: '3.0'"), HasSubstr("Not a valid condition: ="),
                            HasSubstr("Not a valid condition: <")));
}

TEST_F(Properties, RefuseAnOperatorNumberThatNoOperatorHas) {
    auto condition = Engine::FromJson<GamePropertyCondition>(R"({"Name": "Day", "Value": 1, "Operator": 99})");
    condition.Process();
    // The number 99 passes through reading and `Process`, and is refused only when the condition
    // is evaluated.
    EXPECT_FALSE(GameProperty("Day", 1).Evaluate(condition));
    // A text against the number 1: the types are compared before the operator, so this logs the
    // mismatch and not the bad operator.
    EXPECT_FALSE(GameProperty("Day", "one").Evaluate(condition));
    EXPECT_THAT(_stage.Errors(), ElementsAre(HasSubstr("Not a valid condition: 99"), HasSubstr("did not match")));
}

TEST_F(Properties, AnswerConditions) {
    GameProperty period("Period", Period::Undefined);
    EXPECT_TRUE(period.Evaluate(GamePropertyCondition("Period", ConditionalOperator::Equal, "undefined")));
    EXPECT_TRUE(period.Evaluate(GamePropertyCondition("Period", ConditionalOperator::Equal, "")));
    EXPECT_FALSE(period.Evaluate(GamePropertyCondition("Period", ConditionalOperator::Unequal, Period::Undefined)));
    EXPECT_THAT(_stage.Errors(), IsEmpty());

    // Property names are matched by case, so "period" counts as another property. That is logged
    // as an error, not merely answered with false.
    EXPECT_FALSE(period.Evaluate(GamePropertyCondition("period", ConditionalOperator::Equal, "undefined")));
    EXPECT_FALSE(period.Evaluate(nullptr));
    EXPECT_THAT(_stage.Errors(), ElementsAre(HasSubstr("for a different property"), HasSubstr("null object")));
}

TEST_F(Properties, ScenesGiveTheValueToCompareWith) {
    // `Type` selects how the fields are read. The "5" stays a text here and is not guessed to be a
    // number, so it equals the text property.
    GamePropertyConditionalValue value = {.Type = PropertyType::Text, .StringVar = "5"};
    auto condition = GamePropertyConditionalValue::CreateConditional("Code", ConditionalOperator::Equal, value);
    EXPECT_TRUE(GameProperty("Code", "5").Evaluate(*condition));

    value = {.Type = PropertyType::Enum, .StringVar = "Evening", .EnumType = "Sample.Period"};
    // The enumeration is looked up by its full name among the registered types, and the alias from
    // the fixture does not help. Until it is registered the failure is logged and not thrown, and
    // the same value works afterwards.
    GamePropertyConditionalValue::CreateConditional("Period", ConditionalOperator::Equal, value);
    EXPECT_THAT(_stage.Errors(), ElementsAre(HasSubstr("enum type 'Sample.Period' encountered the exception")));
    Engine::Register<Period>();
    condition = GamePropertyConditionalValue::CreateConditional("Period", ConditionalOperator::Equal, value);
    EXPECT_TRUE(GameProperty("Period", Period::Evening).Evaluate(*condition));
}
