/*
 * Writes small scene files into a temporary folder, loads them additively and checks what scene
 * root components do with the scenes listed in their SceneDependency. Each test first writes its
 * files, then calls Load, then steps the stage by hand, because dependencies arrive some frames
 * after the scene that names them. The results are read from the object tree, from the scene
 * service and from the kept error lines.
 */
#include <gmock/gmock.h>

#include "engine/register_engine.h"
#include "framework/core/game.h"
#include "presentation/register_presentation.h"
#include "presentation/scenes/scene_service.h"
#include "presentation/scenes/ui_scene_root.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Tovrik::Wrenfold::UISceneRoot;

namespace {

/// A house whose rooms are scenes of their own.
class SceneRoots : public testing::Test {
  protected:
    SceneRoots() {
        Engine::RegisterEngine();
        RegisterPresentation();
    }

    // The objects are a comma-separated list without the enclosing brackets. Single quotes become
    // double quotes, which keeps the JSON readable in C++, so no name or value may hold an
    // apostrophe.
    void Write(const std::string& scene, std::string objects) {
        std::ranges::replace(objects, '\'', '"');
        _content.Write("Scenes/" + scene + ".json", "{\"Objects\": [" + objects + "]}");
    }
    void Load(const std::string& scene) {
        stage.Run(2.5);
        Engine::LoadScene(scene, Engine::LoadMode::Additive);
        // One frame is enough for the objects of the scene itself, but not yet for those of its
        // dependencies.
        stage.Frame();
    }
    // Names of the direct children in their order. The object must exist, as the search result is
    // used unchecked.
    std::vector<std::string> ChildrenOf(const char* object) {
        std::vector<std::string> names;
        for (const Engine::Transform* child : Engine::FindSceneObject(object)->Transform()->Children())
            names.push_back(child->GameObject()->Name());
        return names;
    }

    // The order of these members matters: the stage reads the folder's path when it is built, and
    // it is destroyed before the folder is deleted.
    TemporaryFolder _content;
    Stage stage{{.ContentRoots = {_content.Path}}};
    Engine::Ref<SceneService> service = SceneService::Instance();
};

}  // namespace

TEST_F(SceneRoots, LoadWhatTheyDependOn) {
    Write("Main",
          "{'Name': 'Logic', 'Components': [{'$type': 'AbstractSceneRoot', 'SceneDependency': ['Art', 'Doll']}]}");
    Write("Art", "{'Name': 'Picture'}");
    Write("Doll", "{'Name': 'Doll'}");
    Load("Main");
    // The lookup goes by the scene's name, "Main", although the object that carries the root is
    // called "Logic".
    auto root = Game::Find<Scenes::AbstractSceneRoot>("Main");
    EXPECT_TRUE(root);
    EXPECT_FALSE(Engine::FindSceneObject("Doll"));
    // Whoever waits for all scenes sees either the waiting root or its load.
    while (!Engine::FindSceneObject("Doll")) {
        EXPECT_TRUE(SceneService::SceneRootsWaiting() > 0 || !service->IsLoaded());
        stage.Frame();
    }
    stage.Run(0.5);
    EXPECT_TRUE(service->IsLoaded());
    EXPECT_EQ(SceneService::SceneRootsWaiting(), 0);
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST_F(SceneRoots, TakeOverWhatIsInTheLoadedScenes) {
    std::string furniture;
    // The comma goes before each item but the first, since JSON allows none at the end of a list.
    for (int i = 0; i < 25; ++i) furniture += std::string(i ? "," : "") + "{'Name': 'Item " + std::to_string(i) + "'}";
    Write("Art", R"({'Name': 'Canvas', 'Children': [{'Name': 'Floor'}],
                     'Components': [{'$type': 'UISceneRoot', '_sceneName': 'Art', '_reparentDependenciesTo': 'Canvas',
                                     'RunOnSceneLoadAllBehaviour': true, 'SceneDependency': ['Locations/Barn']}]})");
    Write("Locations/Barn",
          "{'Name': 'Room', 'Components': [{'$type': 'TemporarySceneRoot'}], 'Children': [" + furniture + "]}");
    Write("Locations/Yard", "{'Name': 'Yard'}");
    Load("Art");
    stage.Run(2);
    // The Floor that was there already and the 25 items of the Room make 26.
    EXPECT_EQ(ChildrenOf("Canvas").size(), 26u);
    // Item 24 at index 1 shows that the children are not taken over in the order of the file.
    EXPECT_EQ(ChildrenOf("Canvas").at(1), "Item 24");
    // The emptied Room and its scene are gone, yet the service still counts the scene as loaded.
    // HasLoadedScene asks for the scene itself, IsSceneLoaded for that record.
    EXPECT_FALSE(Engine::FindSceneObject("Room"));
    EXPECT_FALSE(SceneService::HasLoadedScene("Locations/Barn"));
    EXPECT_TRUE(SceneService::IsSceneLoaded("Locations/Barn"));

    auto art = Game::Find<UISceneRoot>("Art");
    // Without the reset the Barn would still be among the dependencies when the Yard is added.
    art->ResetDependencies();
    art->AddSceneDependency("Locations/Yard");
    auto load = art->StartTask(art->WaitFOrLoadDependencies());
    stage.Run(2);
    EXPECT_FALSE(load.Running());
    EXPECT_FALSE(Engine::FindSceneObject("Yard")) << "nothing marks what shall move: it goes with its scene";
    EXPECT_TRUE(service->IsLoaded());
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST_F(SceneRoots, HangBelowNothing) {
    // The root sits on Inner, a child of Top. No scene "Art" is written here, and a failed load
    // logs errors of its own, so the single error below also shows that none was tried.
    Write("Main", R"({'Name': 'Top', 'Children': [{'Name': 'Inner', 'Components': [
                          {'$type': 'AbstractSceneRoot', 'SceneDependency': ['Art']}]}]})");
    Load("Main");
    stage.Run(1);
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("SCENE: Scene root is not a root game object!")));
}
