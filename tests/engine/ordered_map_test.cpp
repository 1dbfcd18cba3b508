/*
 * Checks that the map keeps the order of adding, fills freed places again and finds its keys after
 * long use, through small cases worked out by hand and a long random run beside std::map.
 */
#include "engine/core/ordered_map.h"

#include <gmock/gmock.h>

#include <map>
#include <memory>
#include <random>

using Engine::OrderedMap;
using testing::ElementsAre;
using testing::Pair;

TEST(OrderedMap, IsWalkedInTheOrderOfAddingAndReusesTheLastFreedPlace) {
    OrderedMap<std::string, int> map = {{"zebra", 1}, {"ant", 2}, {"fox", 3}, {"owl", 4}};
    map.insert_or_assign("ant", 20);
    EXPECT_THAT(map, ElementsAre(Pair("zebra", 1), Pair("ant", 20), Pair("fox", 3), Pair("owl", 4)));

    int& owl = map.at("owl");
    map.erase("zebra");
    map.erase("fox");
    for (int i = 0; i < 100; ++i) map["more" + std::to_string(i)] = i;
    owl = 40;
    // "fox" was freed last, so "more0" took its place and "more1" that of "zebra"; the rest went
    // to the end. The reference to "owl" had to outlive all that growth.
    auto it = map.begin();
    EXPECT_EQ((it++)->first, "more1");
    EXPECT_EQ((it++)->first, "ant");
    EXPECT_EQ((it++)->first, "more0");
    EXPECT_EQ(it->second, 40);
    EXPECT_EQ(map.size(), 102u);
    EXPECT_EQ(map.find(std::string_view("fox")), map.end());
}

TEST(OrderedMap, CopiesAndMovesWhole) {
    OrderedMap<int, std::string> map = {{3, "c"}, {1, "a"}, {2, "b"}};
    map.erase(1);
    OrderedMap<int, std::string> copy = map;
    copy[3] = "changed";
    // The copy has closed the gap that key 1 left, so 4 goes to the end; in the original it would
    // come between 3 and 2.
    copy[4] = "d";
    EXPECT_THAT(map, ElementsAre(Pair(3, "c"), Pair(2, "b")));
    EXPECT_THAT(std::vector(map.rbegin(), map.rend()), ElementsAre(Pair(2, "b"), Pair(3, "c")));
    EXPECT_THAT(copy, ElementsAre(Pair(3, "changed"), Pair(2, "b"), Pair(4, "d")));

    OrderedMap<int, std::string> moved = std::move(copy);
    EXPECT_EQ(moved.size(), 3u);
    EXPECT_THROW(moved.at(7), std::out_of_range);
    // Equality does not look at the order.
    EXPECT_EQ(map, (OrderedMap<int, std::string>{{2, "b"}, {3, "c"}}));

    OrderedMap<std::string, std::unique_ptr<int>> owners;
    owners.insert_or_assign("one", std::make_unique<int>(1));
    owners.insert_or_assign("one", std::make_unique<int>(2));
    EXPECT_EQ(*owners.at("one"), 2);
}

TEST(OrderedMap, FindsWhatIsLeftAfterManyRemovals) {
    OrderedMap<int, int> map;
    std::map<int, int> expected;
    // The fixed seed makes a failure repeatable, and with only 300 keys additions and removals
    // keep meeting in the same places.
    std::mt19937 random(1);
    for (int step = 0; step < 20'000; ++step) {
        const int key = static_cast<int>(random() % 300);
        if (random() % 2) map[key] = expected[key] = step;
        else ASSERT_EQ(map.erase(key), expected.erase(key));
    }
    EXPECT_EQ(map.size(), expected.size());
    for (const auto& [key, value] : expected) EXPECT_EQ(map.at(key), value);
}
