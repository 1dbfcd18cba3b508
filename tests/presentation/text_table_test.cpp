/*
 * Checks that pointers to table entries stay valid while other entries are added, replaced and
 * removed.
 */
#include "presentation/localisation/text_table.h"

#include <gtest/gtest.h>

namespace Vantor::Localisation {

TEST(TextTable, EntriesStayInPlaceWhileOthersComeAndGo) {
    constexpr int Count = 250;
    // Every third key is long enough to live on the heap, while the others fit inside the string
    // object, so both kinds of storage are moved about.
    auto key = [](int i) { return (i % 3 ? "Short" : "A_key_that_lies_outside_its_string_") + std::to_string(i); };
    TextTable table;
    std::vector<const TextTable::LocalisedText*> entries;
    for (int i = 0; i < Count; ++i) {
        table.Merge({{key(i), "old", {{"Mood=Sad", "old"}}}});
        entries.push_back(table.Find(key(i)));
    }
    std::vector<TextTable::LocalisedText> newer;
    for (int i = 0; i < Count; ++i) newer.push_back({key(i), "new"});
    // Merging known keys replaces their content in place: the text becomes "new", and the old
    // variant goes because the newer entry has none.
    table.Merge(newer);
    for (int i = 0; i < Count; i += 2) table.Remove(key(i));
    table.Remove("Unknown");

    EXPECT_EQ(table.Keys().size(), Count / 2u);
    // The 125 odd keys must give the very pointers noted at the start, the even ones nothing.
    for (int i = 0; i < Count; ++i) ASSERT_EQ(table.Find(key(i)), i % 2 ? entries[i] : nullptr) << key(i);
    EXPECT_EQ(entries[1]->V, "new");
    EXPECT_FALSE(entries[1]->HasRuntimeVariants());
}

}  // namespace Vantor::Localisation
