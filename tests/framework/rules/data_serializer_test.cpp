/*
 * Stores a number as JSON in a temporary folder and reads it back, both within a group and without
 * one.
 */
#include <gtest/gtest.h>

#include "framework/rules/records/data_serializer.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Vantor::Storage;

TEST(DataSerializer, FindsAgainWhatItStoredInAGroupOrInNone) {
    const TemporaryFolder folder;
    Stage stage({.ContentRoots = {folder.Path}});
    const JsonDataSerializer json;
    for (const char* group : {"", "Notes.Old"}) {
        EXPECT_TRUE(json.Serialize(7, "Eggs", group, StorageLocationType::Resource)) << group;
        EXPECT_EQ(json.Deserialize<int>("Eggs", group, StorageLocationType::Resource), 7) << group;
    }
    // The dot in the group name separates folders, so "Notes.Old" becomes Notes/Old, and the group
    // leaves no trace in the content.
    EXPECT_EQ(folder.Read("Notes/Old/Eggs.json"), folder.Read("Eggs.json"));
}
