#include "framework/util/collections/collection_extension.h"

#include <gmock/gmock.h>

#include <map>
#include <memory>

#include "engine/core/ordered_map.h"
#include "framework/util/collections/collection_lookup.h"
#include "framework/util/collections/collection_random.h"
#include "framework/util/collections/list_extension.h"
#include "framework/util/collections/named_utils.h"
#include "framework/util/roles.h"
#include "tests/stage.h"

using namespace CollectionExtension;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;
using List = std::vector<int>;

namespace Sample {

struct Food : virtual Vantor::Storage::INamed, virtual Vantor::ICategory, virtual Vantor::IUnique {
    Food(std::string name, std::string category = "", int id = 0)
        : _name(std::move(name)), _category(std::move(category)), _id(id) {}
    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }
    const std::string& Category() const override { return _category; }
    int GetInstanceID() const override { return _id; }

  private:
    std::string _name, _category;
    int _id;
};
struct Fruit : Food {
    using Food::Food;
};
struct Child {
    std::string Name;
    float Delay;
};

}  // namespace Sample

using namespace Sample;
using Foods = std::vector<std::shared_ptr<Food>>;

TEST(CollectionExtension, TakesNoCollectionForAnEmptyOne) {
    List list = {1, 2, 3}, empty;
    const List* none = nullptr;
    EXPECT_TRUE(IsNullOrEmpty(none));
    EXPECT_TRUE(IsNullOrEmpty(empty));
    EXPECT_FALSE(IsNullOrEmpty(&list));
    EXPECT_TRUE(IsInRange(list, 3));
    EXPECT_FALSE(IsInRange(list, 4));
    EXPECT_FALSE(IsInRange(none, 0));
    EXPECT_TRUE(IsAll(empty, [](int) { return false; }));
    EXPECT_FALSE(IsAll(none, [](int) { return true; }));
    EXPECT_FALSE(IsAll(list, [](int i) { return i < 3; }));
    EXPECT_TRUE(IsOdd(-3));

    Foods foods = {std::make_shared<Food>("Bread"), nullptr, std::make_shared<Food>("Bread")};
    EXPECT_TRUE(ExistsAt(foods, 0));
    EXPECT_FALSE(ExistsAt(foods, 1));
    EXPECT_FALSE(ExistsAt(foods, 3));
    EXPECT_FALSE(ExistsAt(foods, -1));
    EXPECT_EQ(ItemCount(foods), 2);
    EXPECT_EQ(FindIndex(foods, foods[2].get()), 2) << "the very object, not an equal one";
    EXPECT_EQ(FindIndex(foods, std::make_shared<Food>("Bread")), -1);
    EXPECT_EQ(FindLast(foods), foods[2]);
}

TEST(CollectionExtension, FindsMaximaAndSums) {
    EXPECT_EQ(FindMax(List{-5, -2}), 0);
    EXPECT_EQ(FindMax(std::vector<float>{-1.5f, NAN, 2.5f}), 2.5f);
    EXPECT_EQ(FindSum(List{INT_MAX, 1}), INT_MIN);
    EXPECT_EQ(FindSum(std::map<std::string, int>{{"a", 2}, {"b", 3}, {"c", -1}}), 4);

    std::vector<Child> children = {{"x", 2}, {"first", 5}, {"second", 5}};
    EXPECT_EQ(FindMax(children, [](const Child& child) { return static_cast<int>(child.Delay); }), 5);
    auto isLater = [](const Child* a, const Child* best) { return !best || a->Delay > best->Delay; };
    EXPECT_EQ(FindMax(children, isLater)->Name, "first");
}

TEST(CollectionExtension, AddsOrUpdatesInPlace) {
    Stage stage;
    std::vector<std::string> names = {"a", "b", "a"};
    AddOrUpdate(names, "a");
    AddOrUpdate(names, "c");
    EXPECT_THAT(names, ElementsAre("a", "b", "a", "c"));

    Engine::OrderedMap<std::string, std::shared_ptr<List>> lists;
    auto made = GetOrAdd(lists, "new");
    EXPECT_TRUE(made);
    EXPECT_EQ(GetOrAdd(lists, "new"), made);
    AddOrUpdate(lists, "none", nullptr);
    EXPECT_EQ(GetOrAdd(lists, "none"), nullptr);
    EXPECT_EQ(TryGetValue(lists, "missing", made), made);
    EXPECT_EQ(TryGetValue(lists, "missing"), nullptr);
    EXPECT_THAT(stage.Errors(), IsEmpty());

    std::map<const Food*, int> counts;
    AddOrUpdate(counts, nullptr, 1);
    EXPECT_THAT(counts, IsEmpty());
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("UTILS: Key was null!")));
}

TEST(CollectionExtension, CutsOffEitherEnd) {
    Stage stage;
    List list = {1, 2, 3};
    EXPECT_THAT(LimitSize(list, 2), ElementsAre(1, 2));
    EXPECT_EQ(LimitSize(list, 5), list);
    EXPECT_EQ(LimitSize(list, 0), list);
    EXPECT_THAT(TakeFrom(list, 1), ElementsAre(2, 3));
    EXPECT_THAT(stage.Errors(), IsEmpty());
    EXPECT_THAT(TakeFrom(list, 3), IsEmpty());
    EXPECT_THAT(TakeFrom(List(), 0), IsEmpty());
    EXPECT_THAT(stage.Errors(), ElementsAre(EndsWith("GAME: Can't take from 3 since there were 3 items"),
                                            EndsWith("GAME: Can't take from 0 since there were null items")));
}

TEST(CollectionExtension, FindsByName) {
    Stage stage;
    Foods foods = {std::make_shared<Food>("Alpha"), std::make_shared<Fruit>("beta"), std::make_shared<Food>("BETA")};
    EXPECT_EQ(FindNamed(foods, "Beta"), foods[1]);
    EXPECT_EQ(FindNamed(foods, " Beta"), nullptr);
    EXPECT_THAT(stage.Errors(), IsEmpty());
    for (int i = 0; i < 3; ++i) EXPECT_EQ(FindNamed(foods, "Soup", true), nullptr);
    EXPECT_THAT(stage.Errors(),
                ElementsAre(EndsWith("UTILS: No matching entry found for 'Sample.Food' with name Soup"),
                            EndsWith("UTILS: [Multiple: FindByName:Soup] No matching entry found for 'Sample.Food' "
                                     "with name Soup")));

    std::vector<Child> children = {{"Later", 1}, {"Soon", 2}};
    EXPECT_TRUE(ContainsNamed(children, "soon"));
    FindNamed(children, "soon")->Delay = 5;
    EXPECT_EQ(children[1].Delay, 5);
    EXPECT_THAT(Vantor::NamedUtils::GetNames(children), ElementsAre("Later", "Soon"));
}

TEST(CollectionExtension, FindsByCategoryIdAndType) {
    Stage stage;
    Foods foods = {std::make_shared<Food>("Bread", "food", 4), std::make_shared<Fruit>("Apple", "Food", 7),
                   std::make_shared<Food>("Milk", "Food", 7)};
    EXPECT_EQ(FindByCategory(foods, "Food"), foods[1]);
    EXPECT_EQ(FindByCategory(foods, "", true), nullptr);
    EXPECT_EQ(FindByID(foods, 7), foods[1]);
    EXPECT_EQ(FindByID(foods, -1, true), nullptr);
    EXPECT_EQ(FindByID(foods, 9, true), nullptr);
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("Specified category was null/empty 'Sample.Food'"),
                                            HasSubstr("Specified ID was null/empty 'Sample.Food'"),
                                            HasSubstr("No matching entry found for 'Sample.Food' with guid 9")));

    const auto& fruit = Engine::TypeOf<Fruit>();
    EXPECT_EQ(FindFirstOfType(foods, fruit), foods[1]);
    EXPECT_THAT(FindAllOfType(foods, Engine::TypeOf<Food>()), ElementsAre(foods[0], foods[1], foods[2]));
    EXPECT_TRUE(ContainsType<Fruit>(foods));
    EXPECT_TRUE(ContainsType<Vantor::ICategory>(foods));
}

TEST(CollectionExtension, PicksAndReorders) {
    Stage stage;
    EXPECT_EQ(Random(List{}), 0);
    EXPECT_EQ(Random(List{5}), 5);
    std::map<int, int> picked;
    for (int i = 0; i < 300; ++i) ++picked[Random(List{1, 2, 3})], ++picked[RandomElement(List{4, 5})];
    EXPECT_EQ(picked.size(), 5u);
    List list = {1, 2, 3, 4, 5, 6, 7, 8};
    Shuffle(list);
    EXPECT_THAT(list, testing::UnorderedElementsAre(1, 2, 3, 4, 5, 6, 7, 8));

    list = {1, 2, 3};
    Move(list, 1, 5);
    EXPECT_THAT(list, ElementsAre(2, 1, 3));
    Move(list, 1, -1);
    EXPECT_THAT(list, ElementsAre(2, 3, 1));
    Move(list, 0, 1);
    Move(list, 1, 0);
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("UTIL: Direction was not in bounds 1 or -1, value was: 1"),
                                            HasSubstr("UTIL: Direction was not in bounds 1 or -1, value was: 0")));
    Swap(list, 0, 2);
    Swap(list, 0, 3);
    Swap(list, -1, 0);
    EXPECT_THAT(list, ElementsAre(1, 3, 2));
    Swap(&list, 1, 2);
    EXPECT_THAT(list, ElementsAre(1, 2, 3));
    ListExtension::UnstableRemoveAt(list, 0);
    EXPECT_THAT(list, ElementsAre(3, 2));
}
