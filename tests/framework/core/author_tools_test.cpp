/*
 * Searches a temporary folder tree by extension and depth, and converts between asset paths and
 * file paths with a content root that stands for "Assets".
 */
#include <gmock/gmock.h>

#include "framework/core/settings/file_system_utilities.h"
#include "framework/core/settings/inspector_attributes.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Vantor;
using Depth = FileSystemUtilities::Depth;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(FileSystemUtilities, FindFilesBelowAFolder) {
    TemporaryFolder folder;
    for (const char* file : {"Main.json", "Rooms/Barn.JSON", "Rooms/Barn.txt", "MyTests/Extra.json"})
        folder.Write(file, "");
    auto in = [&](const std::string& name) { return folder.Path + "/" + name; };
    // The extension matches in either case, so Barn.JSON is found. MyTests is passed over because
    // its name contains "test" and the flag is false.
    EXPECT_THAT(FileSystemUtilities::FindFilesInDirectories(folder.Path, ".json", false, Depth::AllFolders),
                ElementsAre(in("Main.json"), in("Rooms/Barn.JSON")));
    EXPECT_THAT(FileSystemUtilities::FindFilesInDirectories(folder.Path, ".json", true, Depth::TopFolderOnly),
                ElementsAre(in("Main.json")));
    // The extension is the one to leave out here, so the text file is what remains.
    EXPECT_THAT(FileSystemUtilities::FindFilesInDirectoriesNotInc(folder.Path, ".json", Depth::AllFolders),
                ElementsAre(in("Rooms/Barn.txt")));
    EXPECT_THAT(FileSystemUtilities::FindFilesInDirectories(in("Nowhere"), ".json", true, Depth::AllFolders),
                IsEmpty());

    // Three outcomes have to be told apart: a path when the file is found, an empty string when
    // the folder holds no match, and no value when the folder itself does not exist.
    auto find = [&](const std::string& name, const std::string& where) {
        return FileSystemUtilities::FindFileInDirectories(name, where, "json", false, Depth::AllFolders);
    };
    EXPECT_EQ(find("Barn", folder.Path), in("Rooms/Barn.JSON"));
    EXPECT_EQ(find("Extra", folder.Path), "");
    EXPECT_EQ(find("Barn", in("Nowhere")), std::nullopt);
}

TEST(FileSystemUtilities, TurnPathsAround) {
    Stage stage({.ContentRoots = {"/tmp"}});
    EXPECT_EQ(FileSystemUtilities::FileToAssetPath("/tmp/Scenes/Main.json"), "Assets/Scenes/Main.json");
    EXPECT_EQ(FileSystemUtilities::AssetToFilePath("Assets/Scenes/Main.json"), "/tmp/Scenes/Main.json");
    // Only folders count, so a file called Test.cs is not ignored.
    EXPECT_FALSE(FileSystemUtilities::IsInIgnoredFolder("Plain/Test.cs"));
    // "latest" contains "test", which is enough, and a backslash separates folders as well.
    EXPECT_TRUE(FileSystemUtilities::IsInIgnoredFolder("latest\\Main.cs"));
    EXPECT_EQ(Utils::PathAttribute("Texts", "TXT").GetFilepathFromName("Day", true), "/tmp/Texts/Day.txt");
}
