#include <gmock/gmock.h>

#include "engine/resources/resources.h"
#include "engine/scenes/scene_reader.h"
#include "engine/scenes/template.h"
#include "engine/scenes/type_manual.h"
#include "tests/shipped_game.h"

using namespace Engine;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(ShippedContent, EverySceneAndTemplateReadsWithoutAMistake) {
    ShippedGame game;
    const auto& resources = RunState<Resources>();
    int count = 0;
    for (const std::string& path : resources.List("", ".json")) {
        const ResourceFile file = *resources.Find(path, {".json"});
        JsonDocument document(file.Read(), file.File);
        if (!document.Root()["Objects"]) continue;
        ++count;
        if (!path.starts_with("Scenes/")) {
            EXPECT_TRUE(LoadTemplate(path)) << path;
            continue;
        }
        // Asleep: most scenes can wake only in a running game.
        Scene scene(file.Name(), path);
        SceneReader reader(std::move(document), scene);
        EXPECT_TRUE(reader.MakeObjects() && reader.ReadValues()) << path;
        reader.CheckElements();
        reader.LogErrors();
        Scenes::Empty(scene);
    }
    EXPECT_GT(count, 50);
    for (const std::string& error : game.Errors()) ADD_FAILURE() << error;
}

TEST(ShippedContent, TheManualTellsKindsDefaultsAndOperations) {
    ShippedGame game;
    EXPECT_THAT(ManualOf("Image"), testing::ContainsRegex("DrawType +Simple \\| Sliced \\| Filled = \"Simple\""));
    EXPECT_THAT(ManualOf("Engine.Slider"), AllOf(HasSubstr("reference to RectTransform"), HasSubstr("Value(number)")));
    EXPECT_THAT(ManualOf(""), HasSubstr("\nEngine.Label\n"));
    EXPECT_THROW(ManualOf("Imgae"), std::invalid_argument);
    EXPECT_THAT(game.Errors(), IsEmpty());
}
