/*
 * Checks JSON in both directions on a small set of sample types. Each record lists its members in
 * Describe, and registering the types lets "$type" name the class to make behind a pointer. Text
 * is first parsed into a JsonDocument, which throws if the text is no JSON; a JsonReader then
 * fills the values and collects mistakes instead of stopping. The fixture's Runtime has to exist
 * before the types are registered.
 */
#include "engine/types/json.h"

#include <gmock/gmock.h>

#include <limits>

#include "engine/core/runtime.h"
#include "engine/maths/color.h"
#include "engine/maths/quaternion.h"
#include "engine/maths/vector.h"

namespace Sample::Data {

// The values have gaps, so a number such as 3 belongs to no member.
enum class Season { Spring, Summer, Autumn = 5, Festival = 317 };
// Each member but None is a bit of its own, so values can be combined: 3 is Kitchen and Bedroom.
enum class Rooms { None = 0, Kitchen = 1, Bedroom = 2, Forest = 1 << 21 };

struct Place {
    std::string Name;
    Engine::Vector2 At;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Name", &Place::Name).Field("At", &Place::At);
    }
};

// Abstract, so a pointer to it can only be filled if the text names a concrete type.
struct IItem {
    virtual ~IItem() = default;
    virtual int Price() const = 0;
};

// The virtual base rules out a static_cast down from IItem, so tests use dynamic casts.
struct Item : virtual IItem {
    int Price() const override { return _price; }

    std::string Name;
    Season Best = Season::Spring;
    Engine::OrderedMap<Season, std::vector<Place>> Places;
    std::shared_ptr<IItem> Next;
    std::optional<int> Limit;
    float Weight = 1;
    std::string Seen, Secret;

    template <class Type>
    static void Describe(Type& type) {
        // Being a member, Describe can reach the private _price. A missing required field is an
        // error; one that is written only is not read back, and one that is never stored doesn't
        // reach the text.
        type.Field("Name", &Item::Name, Engine::FieldUse::Required)
            .Field("Best", &Item::Best)
            .Field("Places", &Item::Places)
            .Field("Next", &Item::Next)
            .Field("Limit", &Item::Limit)
            .Field("Weight", &Item::Weight)
            .Field("Price", &Item::_price)
            .Field("Seen", &Item::Seen, Engine::FieldUse::WrittenOnly)
            .Field("Secret", &Item::Secret, Engine::FieldUse::NeverStored);
    }

  private:
    int _price = 0;
};

struct Tool : Item {
    bool IsSharp = false;

    template <class Type>
    static void Describe(Type& type) {
        // The inherited members come first, so they also precede the tool's own in the text.
        Item::Describe(type);
        type.Field("IsSharp", &Tool::IsSharp);
    }
};

// Registered but not derived from IItem, to test a "$type" that exists and yet doesn't fit.
struct Bystander {
    template <class Type>
    static void Describe(Type&) {}
};

}  // namespace Sample::Data

using namespace Engine;
using namespace Sample::Data;
using testing::ElementsAre;
using testing::HasSubstr;

class Json : public testing::Test {
  protected:
    Json() { Register<Place, IItem, Item, Tool, Bystander>(); }

    // Reads `text` into `to` and returns the mistakes. What could be read stays in `to` even if
    // there are some.
    template <class T>
    std::vector<std::string> ErrorsOf(std::string text, T& to, UnknownMembers unknown = UnknownMembers::Errors) {
        JsonDocument document(std::move(text), "Items.json");
        JsonReader reader(document, unknown);
        ValueTraits<T>::Read(reader, document.Root(), to);
        return reader.Errors();
    }

    Runtime _runtime;
};

TEST_F(Json, KeepsEverythingThatARecordHolds) {
    auto axe = std::make_shared<Tool>();
    axe->Name = "Axe \"old\"\n\x01 \xC3\xA9";
    axe->IsSharp = true;
    axe->Weight = 0.1f;
    Item item;
    item.Name = "Log";
    item.Best = Season::Festival;
    // Summer is entered before Spring and has to be written first: the map keeps the order of
    // entry, not that of the values.
    item.Places[Season::Summer] = {{"Forest", {1, -2.5f}}};
    item.Places[Season::Spring] = {};
    item.Next = axe;
    // Zero is not the default here, as an unset limit is empty. The same holds for the weight,
    // which starts at 1, so both must appear in the text, while the price of 0 is left out.
    item.Limit = 0;
    item.Weight = 0;
    item.Seen = "always";
    item.Secret = "never";
    std::string text = ToJson(item, RuleStyle);
    EXPECT_EQ(text, R"({
  "Name": "Log",
  "Best": "Festival",
  "Places": {
    "Summer": [
      {
        "Name": "Forest",
        "At": [1.0,-2.5]
      }
    ],
    "Spring": []
  },
  "Next": {
    "$type": "Sample.Data.Tool",
    "Name": "Axe \"old\"\n\u0001 é",
    "Weight": 0.1,
    "IsSharp": true
  },
  "Limit": 0,
  "Weight": 0.0,
  "Seen": "always"
})");
    Item read = FromJson<Item>(text);
    EXPECT_EQ(read.Seen, "");
    // Seen is not read back, so it has to be restored before both texts can be equal.
    read.Seen = item.Seen;
    EXPECT_EQ(ToJson(read, RuleStyle), text);
    EXPECT_TRUE(std::dynamic_pointer_cast<Tool>(read.Next)->IsSharp);
}

TEST_F(Json, PlainStyleWritesEveryMember) {
    EXPECT_EQ(ToJson(Item()), R"({"Name":"","Best":"Spring","Places":{},"Next":null,"Limit":null,"Weight":1.0,)"
                              R"("Price":0,"Seen":""})");
    EXPECT_EQ(ToJson(Place(), RuleStyle), "{}");
}

TEST_F(Json, TellsWhereAValueIsWrongAndReadsTheRest) {
    std::vector<std::shared_ptr<IItem>> items;
    std::vector<std::string> errors = ErrorsOf(R"([
      {"$type": "Sample.Data.Item", "Name": "A", "Best": "Sumer", "Price": 3},
      {"$type": "Sample.Data.Item", "Name": "B", "Price": "three", "Weigth": 2, "Limit": 4},
      {"$type": "Sample.Data.Bystander"},
      {"$type": "Sample.Data.Tol", "Name": "C"},
      {"Name": "D"},
      {"$type": "Sample.Data.Item", "Price": 3},
      7,
      null,
      {"$type": "Sample.Data.Tool", "Name": "E", "Places": {"Summer": [{"At": [1]}], "Sommer": []}, "Price": 1e10}
    ])",
                                               items);
    EXPECT_THAT(
        errors,
        ElementsAre(
            "Items.json:2: [0].Best: Sample.Data.Season has no member \"Sumer\", the closest is \"Summer\"",
            "Items.json:3: [1].Price: should be a whole number, but is the text \"three\"",
            "Items.json:3: [1].Weigth: Sample.Data.Item has no member \"Weigth\", the closest is \"Weight\"",
            "Items.json:4: [2].$type: Sample.Data.Bystander is no Sample.Data.IItem",
            "Items.json:5: [3].$type: there is no type \"Sample.Data.Tol\", the closest is \"Sample.Data.Tool\"",
            "Items.json:6: [4]: Sample.Data.IItem is abstract: \"$type\" must name what to make",
            "Items.json:7: [5]: \"Name\" is missing, which every Sample.Data.Item needs",
            "Items.json:8: [6]: should be an object with the members of Sample.Data.IItem, but is the number 7.0",
            "Items.json:10: [8].Places.Summer[0].At: should be a list of 2 numbers, but is a list",
            "Items.json:10: [8].Places.Sommer: Sample.Data.Season has no member \"Sommer\", the closest is \"Summer\"",
            "Items.json:10: [8].Price: should be a number from -2147483648 to 2147483647, but is the number 1e+10"));
    // Left are "A", "B", the null and "E". Elements that could not be made, or lack their name,
    // are dropped, but the paths in the messages still count them.
    ASSERT_EQ(items.size(), 4u);
    EXPECT_EQ(items[0]->Price(), 3);
    EXPECT_EQ(dynamic_cast<Item&>(*items[1]).Limit, 4);
    EXPECT_EQ(items[2], nullptr);
}

// Unknown members are skipped with all they contain, capitals don't matter, and null for a plain
// value is no mistake.
TEST_F(Json, StoredDataMayHaveOldMembersAndOtherCapitals) {
    Place place;
    EXPECT_THAT(ErrorsOf(R"({"old": {"a": []}, "name": "Lake", "At": null})", place, UnknownMembers::Skipped),
                ElementsAre());
    EXPECT_EQ(place.Name, "Lake");
}

TEST_F(Json, SaysWhereATextIsNoJson) {
    auto nested = [](int levels) { return std::string(levels, '[') + std::string(levels, ']'); };
    struct {
        std::string Text, Message;
    } cases[] = {
        {"", "A.json:1: a value is missing here, the text ends"},
        {"{\n\"a\": 1,\n\"b\": [1, 2", "A.json:3: ',' or ']' is missing here, the text ends"},
        {"{\"a\" 1}", "A.json:1: ':' is missing here, there is '1'"},
        {"{\"a\": 1\n\"b\": 2}", "A.json:2: ',' or '}' is missing here, there is '\"'"},
        {"[1,\n]", "A.json:2: a value is missing here, there is ']'"},
        {"[\"a\nb\"]", "A.json:1: a text goes on over the end of its line"},
        {"[\"a\\q\"]", "A.json:1: '\\q' stands for nothing"},
        {"[01, tru]", "A.json:1: '01' is no value"},
        {"{} {}", "A.json:1: something follows the end"},
        {nested(10000), "A.json:1: the text is nested too deeply"},
    };
    for (const auto& [text, message] : cases) {
        try {
            JsonDocument document(text, "A.json");
            ADD_FAILURE() << message;
        } catch (const JsonError& error) {
            EXPECT_EQ(error.what(), message);
        }
    }
    // Five hundred levels still have to work, so the limit lies somewhere above.
    EXPECT_TRUE(JsonDocument(nested(500)).Root().IsList());
}

TEST_F(Json, ReplacesBytesThatAreNoText) {
    // One replacement for each bad byte: 0xFF gives one, and the character broken off after two
    // bytes gives two. The "z" behind it must not be swallowed.
    EXPECT_EQ(FromJson<std::string>("\"a\xFF\xE2\x82z\""), "a\uFFFD\uFFFD\uFFFDz");
    EXPECT_EQ(ToJson(std::string("a\xFF\xE2\x82z\xE2\x82\xAC")), "\"a\uFFFD\uFFFD\uFFFDz€\"");
}

TEST_F(Json, EscapesWhereverInALongTextItIsNeeded) {
    // The odd character visits each of the first 20 places, so an error that depends on its
    // distance from the start would show.
    for (std::string odd : {"\"", "\\", "\n", "\x1f", "é"})
        for (std::size_t at = 0; at < 20; ++at) {
            const std::string text = std::string(20, 'x').insert(at, odd);
            EXPECT_EQ(FromJson<std::string>(ToJson(text)), text);
        }
}

TEST_F(Json, CountsMistakesBeyondTheFirstFifty) {
    const JsonDocument document(ToJson(std::vector<std::string>(50'000, "no number")));
    JsonReader reader(document);
    std::vector<int> numbers;
    ValueTraits<std::vector<int>>::Read(reader, document.Root(), numbers);
    // Fifty mistakes are kept and one line sums up the others: 50000 - 50 = 49950.
    ASSERT_EQ(reader.Errors().size(), 51u);
    EXPECT_EQ(reader.Errors().back(), "... and 49950 more like these");
}

TEST_F(Json, NumbersReadBackTheSame) {
    // Includes the smallest normal and the largest float. 16777217 needs 25 bits and is already
    // rounded to 16777216 by the compiler.
    for (float number : {0.1f, 1.f, -0.f, 1e20f, 1.17549435e-38f, 16777217.f, 3.4028235e38f, 0.3333333433f})
        EXPECT_EQ(FromJson<float>(ToJson(number)), number) << number;
    // NaN equals nothing, not even itself, so it can't be in the list above.
    EXPECT_TRUE(std::isnan(FromJson<float>(ToJson(std::nanf("")))));
    EXPECT_EQ(ToJson(std::vector<double>{1, 0.1, 1e300}), "[1.0,0.1,1e+300]");
    EXPECT_EQ(FromJson<std::int64_t>("-9223372036854775808"), INT64_MIN);
    JsonDocument document("[1, 1.0, 1e0]");
    std::vector<bool> whole;
    for (JsonValue value : document.Root().List()) whole.push_back(value.IsInteger());
    // The notation decides, not the value: a fraction or an exponent makes it no integer.
    EXPECT_THAT(whole, ElementsAre(true, false, false));
}

// Shorter lists are filled up: alpha becomes 1 and Z becomes 0. Three numbers for a rotation are
// Euler angles, compared as rotations because a quaternion and its negative turn alike.
TEST_F(Json, SpecialFormsOfColoursAndRotations) {
    EXPECT_EQ(FromJson<Color>("[1, 0.5, 0]"), (Color{1, 0.5f, 0, 1}));
    EXPECT_EQ(FromJson<Vector3>("[1, 2]"), Vector3(1, 2, 0));
    EXPECT_TRUE(SameRotation(FromJson<Quaternion>("[0, 90, 0]"), Quaternion::FromEuler({0, 90, 0})));
}

TEST_F(Json, EnumerationsByNameNumberAndList) {
    struct {
        std::string Text;
        std::optional<Rooms> Number;
    } cases[] = {
        {"Forest", Rooms::Forest},  {"kitchen, BEDROOM", Rooms(3)},
        {"2", Rooms::Bedroom},      {"7", Rooms(7)},
        {"Cellar", std::nullopt},   {"", std::nullopt},
        {"Kitchen,", std::nullopt},
    };
    for (const auto& [text, number] : cases) EXPECT_EQ(ParseEnum<Rooms>(text), number) << text;
    EXPECT_EQ(NameOf(Rooms(3)), "Kitchen, Bedroom");
    EXPECT_EQ(NameOf(Season(3)), "3");
    // 317 also contains all the bits of Autumn, 5, yet a value with a name of its own gets just
    // that name.
    EXPECT_EQ(NameOf(Season::Festival), "Festival");
}
