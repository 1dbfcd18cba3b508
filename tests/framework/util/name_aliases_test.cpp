/*
 * Checks a dictionary that is read in both directions and the name aliases loaded from
 * NameAliasList.json. Each stage reads the list from its own content roots, so the file is written
 * before the stage that uses it.
 */
#include "framework/util/types/name_aliases.h"

#include <gmock/gmock.h>

#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

TEST(BidirectionalDictionary, KeepsPairsApart) {
    Storage::BidirectionalDictionary<std::string, std::string> pairs;
    pairs.Add("a", "x");
    // A second text that is already taken refuses the whole pair, so b must not be left behind in
    // the other direction.
    EXPECT_THROW(pairs.Add("b", "x"), std::invalid_argument);
    std::string found;
    EXPECT_FALSE(pairs.TryGetByFirst("b", found));
    pairs.AddOrUpdate("a", "y");
    EXPECT_TRUE(pairs.TryGetByFirst("a", found));
    EXPECT_EQ(found, "y");
    EXPECT_TRUE(pairs.TryGetBySecond("x", found)) << "the old one still leads back";
    EXPECT_EQ(found, "a");
}

TEST(NameAliases, ReadsTheList) {
    TemporaryFolder folder;
    std::string name;
    folder.Write("NameAliasList.json", R"({"a": "x", "b": "x"})");
    {
        // The inner block ends this stage before the file is rewritten. Two names share the alias
        // x, which leaves no single way back.
        Stage stage({.ContentRoots = {folder.Path}});
        EXPECT_THROW(NameAliases::TryGetName("x", name), std::invalid_argument);
    }
    folder.Write("NameAliasList.json", R"({"Mother": "Mum", "Father": "Dad"})");
    Stage stage({.ContentRoots = {folder.Path}});
    EXPECT_TRUE(NameAliases::TryGetName("Mum", name));
    EXPECT_EQ(name, "Mother");
    // Case counts here, and a miss empties the string that still held Mother.
    EXPECT_FALSE(NameAliases::TryGetAlias("mother", name));
    EXPECT_EQ(name, "");
    NameAliases::AddOrUpdate("Aunt", "Ann");
    EXPECT_THAT(NameAliases::GetAliases(), ElementsAre("Mum", "Dad", "Ann"));
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST(NameAliases, ReportsAMissingList) {
    Stage stage;
    EXPECT_THAT(NameAliases::GetNames(), IsEmpty());
    EXPECT_THAT(stage.Errors(), ElementsAre(EndsWith("NAMES: No alias file at location: NameAliasList")));
}
