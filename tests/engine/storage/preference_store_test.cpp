#include "engine/storage/preference_store.h"

#include <gmock/gmock.h>

using Engine::PreferenceStore;
using testing::ElementsAre;

TEST(PreferenceStore, KeepsEachKindAndListsByPrefix) {
    PreferenceStore store;
    store.Set("Saves/b", "text");
    store.Set("Saves/a.1 x", -7);
    store.Set("Volume", 0.5f);
    store.Set("Savings", 1);
    EXPECT_EQ(store.Get("Saves/b", ""), "text");
    EXPECT_EQ(store.Get("Saves/a.1 x", 0), -7);
    EXPECT_EQ(store.Get("Volume", 0.f), 0.5f);
    EXPECT_EQ(store.Get("Volume", 3), 3) << "a float is no whole number";
    EXPECT_EQ(store.Get("Missing", "default"), "default");
    EXPECT_THAT(store.Keys("Saves/"), ElementsAre("Saves/a.1 x", "Saves/b"));
    store.Delete("Saves/b");
    EXPECT_FALSE(store.Has("Saves/b"));
    EXPECT_THAT(store.Keys(), ElementsAre("Saves/a.1 x", "Savings", "Volume"));
}

TEST(PreferenceStore, BatchGivesTheOldValuesBackUnlessCommitted) {
    PreferenceStore store;
    store.Set("Old", 1);
    store.Set("Gone", "text");
    {
        PreferenceStore::Batch outer(store);
        store.Set("Old", 2);
        store.Set("Old", 3);
        store.Delete("Gone");
        store.Flush();
        PreferenceStore::Batch inner(store);
        store.Set("New", 1);
        EXPECT_TRUE(inner.Commit());
        EXPECT_EQ(store.Get("Old", 0), 3);
    }
    EXPECT_EQ(store.Get("Old", 0), 1);
    EXPECT_EQ(store.Get("Gone", ""), "text");
    EXPECT_FALSE(store.Has("New"));
    PreferenceStore::Batch batch(store);
    store.Set("Old", 2);
    EXPECT_TRUE(batch.Commit());
    EXPECT_EQ(store.Get("Old", 0), 2);
}
