#include "framework/util/collections/weak_dictionary.h"

#include <gmock/gmock.h>

#include "tests/stage.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Vantor::Utils::WeakDictionary;

namespace {
struct Lamp : Component {};

struct WeakDictionaryTest : testing::Test {
    Stage World;
    Ref<SceneObject> A = SceneObject::Create("A"), B = SceneObject::Create("B"), C = SceneObject::Create("C"),
                     D = SceneObject::Create("D");
    WeakDictionary<std::string, SceneObject> Objects;

    void SetUp() override {
        Objects.Add("a", A);
        Objects.Add("b", B);
        Objects.Add("c", C);
    }
};
}  // namespace

TEST_F(WeakDictionaryTest, ListsTheNewestFirstAndReusesTheLastFreedPlace) {
    EXPECT_THAT(Objects.GetValues(), ElementsAre(C, B, A));
    Objects.Remove("a");
    Objects.Add("d", D);
    EXPECT_THAT(Objects.Keys(), ElementsAre("d", "b", "c"));
    EXPECT_THAT(Objects.GetValues(), ElementsAre(C, B, D));
    EXPECT_EQ(Objects.First(), C);
}

TEST_F(WeakDictionaryTest, DropsWhatIsGoneWhenItMeetsIt) {
    Destroy(C);
    EXPECT_EQ(Objects.GetValue("c"), C) << "destroyed, but there until the frame ends";
    EXPECT_EQ(Objects.Count(), 3);
    EXPECT_EQ(Objects.NonNullableEngineObjectCount(), 2);
    Objects.Add("c", C);
    World.Frame();

    EXPECT_THAT(Objects.Keys(), ElementsAre("a", "b", "c"));
    Objects.Add("c", D);
    EXPECT_THAT(World.Errors(),
                ElementsAre(HasSubstr("UTILS: WeakDictionary already contained an entry for the key: c")));
    EXPECT_FALSE(Objects.Contains("c"));
    Objects.Add("c", D);
    EXPECT_EQ(Objects.GetValue("c"), D);
    EXPECT_TRUE(Objects.Contains(D));

    Destroy(D);
    Destroy(A);
    World.Frame();
    EXPECT_EQ(Objects.First(), B);
    EXPECT_FALSE(Objects.Contains(D));
    EXPECT_THAT(Objects.Keys(), ElementsAre("b"));
    Objects.AddOrUpdate("b", nullptr);
    EXPECT_EQ(Objects.First(), nullptr);
    EXPECT_EQ(Objects.Count(), 0);
}

TEST_F(WeakDictionaryTest, GivesValuesAsWhatTheyAre) {
    WeakDictionary<int, Component> components;
    Ref<Lamp> lamp = A->AddComponent<Lamp>();
    components.Add(lamp.Id(), lamp);
    EXPECT_THAT(components.GetValuesList<Lamp>(), ElementsAre(lamp));
    components.Add(1, B->Transform());
    EXPECT_THROW(components.GetValuesList<Lamp>(), std::bad_cast);
}

TEST_F(WeakDictionaryTest, HoldsPlainObjectsToo) {
    WeakDictionary<int, std::string, std::weak_ptr<std::string>> texts;
    auto text = std::make_shared<std::string>("text"), other = std::make_shared<std::string>("text");
    texts.Add(1, text);
    texts.Add(2, std::make_shared<std::string>("gone"));
    EXPECT_FALSE(texts.Contains(other)) << "equal, but not the same";
    EXPECT_THAT(texts.GetValues(), ElementsAre(text));
    EXPECT_EQ(texts.Count(), 1);
    EXPECT_EQ(texts.NonNullableEngineObjectCount(), 0);
}
