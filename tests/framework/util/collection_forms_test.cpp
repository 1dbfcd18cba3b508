#include <gmock/gmock.h>

#include "engine/types/json.h"
#include "framework/util/collections/collection_conversion.h"
#include "framework/util/collections/collection_text.h"
#include "framework/util/collections/serializable_dictionary.h"
#include "tests/stage.h"

using namespace CollectionExtension;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;

using Numbers = Engine::OrderedMap<std::string, int>;

TEST(CollectionExtension, WritesCollectionsAsText) {
    Stage stage;
    Numbers numbers = {{"a", 1}, {"b", 2}};
    using enum ToStringValueSeperationSettings;
    EXPECT_EQ(ToDictionaryString(numbers, CommaAndSpace), "(a : 1), (b : 2)");
    EXPECT_EQ(ToDictionaryString(numbers, static_cast<ToStringValueSeperationSettings>(3)), "(a : 1)(b : 2)");
    EXPECT_EQ(CollectionExtension::ToString(numbers, "="), "{a=1,b=2}");
    EXPECT_EQ(CollectionExtension::ToString(Engine::OrderedMap<std::string, Numbers>{{"x", numbers}, {"y", {}}}, "="),
              "{x={a=1,b=2},y={}}");
    EXPECT_THAT(ToStringArray(std::vector<float>{1, 2.5f}), ElementsAre("1", "2.5"));
    EXPECT_THAT(stage.Errors(), IsEmpty());
    EXPECT_THAT(ToStringArray(std::vector<int>()), IsEmpty());
    EXPECT_THAT(stage.Errors(), ElementsAre(EndsWith("UTILS: no values!")));
}

TEST(CollectionExtension, MakesCollectionsFromOthers) {
    Numbers numbers = {{"a", 1}, {"b", 2}};
    auto twice = [](int i) { return std::to_string(i * 2); };
    EXPECT_THAT(ConvertValues(numbers, twice), ElementsAre(Pair("a", "2"), Pair("b", "4")));
    EXPECT_THAT(CreateArray(std::views::keys(numbers)), ElementsAre("a", "b"));
    auto oddOnly = [](int i) { return i % 2 ? std::make_shared<int>(i) : nullptr; };
    EXPECT_EQ(CreateList(numbers, oddOnly).size(), 1u);
    EXPECT_EQ(CreateList(std::views::values(numbers), oddOnly).size(), 2u) << "keeps what is none";
}

TEST(SerializableDictionary, ComesBackFromItsLists) {
    Stage stage;
    Vantor::StringIntDictionary stored, loaded;
    stored["a"] = 1;
    stored["b"] = 2;
    std::string text = Engine::ToJson(stored, Engine::RuleStyle);
    EXPECT_EQ(Engine::FromJson<Vantor::StringIntDictionary>(text), stored);
    Vantor::StringBoolDictionary flags;
    flags["a"] = true;
    EXPECT_EQ(Engine::FromJson<Vantor::StringBoolDictionary>(Engine::ToJson(flags, Engine::RuleStyle)), flags);

    auto read = [&](const std::string& lists) {
        Engine::JsonDocument document(lists);
        Engine::JsonReader reader(document);
        EXPECT_FALSE(Engine::ValueTraits<Vantor::StringIntDictionary>::Read(reader, document.Root(), loaded));
        return reader.Errors();
    };
    EXPECT_THAT(read(R"({"keys": ["a", "b"], "values": [1]})"),
                ElementsAre(HasSubstr("there are 2 keys and 1 values")));
    EXPECT_THAT(loaded, IsEmpty());
    EXPECT_THAT(read(R"({"keys": ["a", "a"], "values": [1, 2]})"), ElementsAre(HasSubstr("a key occurs twice")));
    EXPECT_THAT(loaded, ElementsAre(Pair("a", 1)));
}

TEST(SerializableDictionary, AnswersFromItsLists) {
    SerializableDictionary<std::string, int> counts = {{"a", 7}, {"b", 7}, {"b", 8}};
    EXPECT_EQ(counts.Get("b"), 7);
    EXPECT_TRUE(counts.Remove("b"));
    EXPECT_FALSE(counts.Remove("c"));
    EXPECT_THAT(counts.GetValues(), ElementsAre(7, 8)) << "the value at the key's own place goes";
    EXPECT_EQ(counts.Get("b"), 8);
    EXPECT_EQ(counts.Get("c"), 0);
}
