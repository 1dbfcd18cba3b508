/*
 * Loads small files from content roots on disk and compares what comes back, what calls share and
 * which errors the stage has gathered. The fixture writes the files first; each test then makes a
 * Stage over one or both roots, and the loads work within it. A failed load gives null, so the
 * reason is read from the stage's errors.
 */
#include "engine/resources/resources.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "tests/stage.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
namespace fs = std::filesystem;

namespace {

/// Two content roots, "more" searched before "content", with a file outside of both.
class ResourcesTest : public testing::Test {
  protected:
    ResourcesTest() {
        Write("secret.txt", "secret");
        Write("content/Texts/Labels.txt", "labels");
        Write("content/Texts/Menu.v2.json", "{}");
        Write("more/Texts/Labels.txt", "other labels");
        // Link leads to a file outside, Same to a folder within its own root, and Out to a folder
        // that is foreign when only "content" is a root.
        fs::create_symlink(_folder / "secret.txt", _folder / "content/Texts/Link.txt");
        fs::create_symlink(_folder / "content/Texts", _folder / "content/Same");
        fs::create_symlink(_folder / "more", _folder / "content/Out");
    }
    ~ResourcesTest() override { fs::remove_all(_folder); }

    void Write(const std::string& path, const std::string& text) {
        fs::create_directories((_folder / path).parent_path());
        std::ofstream(_folder / path) << text;
    }
    std::string TextOf(const std::string& path) {
        auto asset = LoadResource<TextAsset>(path);
        return asset ? asset->Name + ": " + asset->Text : "none";
    }

    // The process number keeps test programs that run at once apart; tests within one process
    // reuse the path, hence the removal in the destructor.
    fs::path _folder = fs::path(testing::TempDir()) / ("resources" + std::to_string(getpid()));
};

struct Recipe {
    std::shared_ptr<TextAsset> Text;
};

}  // namespace

TEST_F(ResourcesTest, FindsByPathWithoutEndingAndSharesInstances) {
    Stage stage({.ContentRoots = {_folder / "more", _folder / "content"}});
    EXPECT_EQ(TextOf("Texts/Labels"), "Labels: other labels");
    // Only the last ending is left out: Menu.v2.json is asked for as Menu.v2.
    EXPECT_EQ(TextOf("Texts/Menu.v2"), "Menu.v2: {}");
    EXPECT_EQ(TextOf("Texts/Missing"), "none");
    EXPECT_EQ(TextOf("Texts"), "none");
    EXPECT_EQ(TextOf(""), "none");
    // Compares pointers: both spellings have to reach one instance.
    EXPECT_EQ(LoadResource<TextAsset>("Texts/Labels"), LoadResource<TextAsset>("Texts//./Labels"));
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST_F(ResourcesTest, RefusesWhateverLeavesTheRoot) {
    // The last path has a zero byte after twelve characters; the length 14 keeps it and the x,
    // where the plain literal would end early.
    for (const std::string& path :
         std::vector<std::string>{"../secret", "Texts/../../secret", _folder / "secret", "Texts/Link",
                                  "Out/Texts/Labels", std::string("Texts/Labels\0x", 14)}) {
        Stage stage({.ContentRoots = {_folder / "content"}});
        EXPECT_EQ(TextOf(path), "none") << path;
        EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("out of the content folders"))) << path;
    }
    Stage stage({.ContentRoots = {_folder / "content"}});
    EXPECT_EQ(TextOf("Same/Labels"), "Labels: labels");
}

TEST_F(ResourcesTest, UnloadsOnlyItsOwnShare) {
    Stage stage({.ContentRoots = {_folder / "content"}});
    Resources& resources = RunState<Resources>();
    resources.AddLoader<Recipe>({".json"}, [&](const ResourceFile&) {
        return std::make_shared<Recipe>(resources.Load<TextAsset>("Texts/Labels"));
    });
    auto held = LoadResource<TextAsset>("Texts/Labels");
    // The file changes behind a loaded resource, so the text tells whether a later load read it
    // again.
    Write("content/Texts/Labels.txt", "new labels");
    resources.UnloadUnused();
    EXPECT_EQ(TextOf("Texts/Labels"), "Labels: labels");
    // Unlike UnloadUnused, this forgets a resource that is still held: the holder keeps the old
    // text, the next load reads the new.
    resources.Unload(held);
    EXPECT_EQ(held->Text, "labels");
    EXPECT_EQ(TextOf("Texts/Labels"), "Labels: new labels");

    // The recipe is dropped at the end of this statement. Its text becomes unused only once the
    // recipe is gone, yet one call has to release both.
    std::weak_ptr<TextAsset> inRecipe = LoadResource<Recipe>("Texts/Menu.v2")->Text;
    resources.UnloadUnused();
    EXPECT_TRUE(inRecipe.expired());
}

TEST_F(ResourcesTest, ReportsADamagedFileOnce) {
    Stage stage({.ContentRoots = {_folder / "content"}});
    RunState<Resources>().AddLoader<Recipe>(
        {".json"}, [](const ResourceFile&) -> std::shared_ptr<Recipe> { throw std::runtime_error("no ingredients"); });
    EXPECT_FALSE(LoadResource<Recipe>("Texts/Menu.v2"));
    EXPECT_FALSE(LoadResource<Recipe>("Texts/Menu.v2"));
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("Texts/Menu.v2.json: no ingredients")));
}
