/*
 * Runs a small scene made wholly of data and checks that clicks, animation, sound and physics
 * reach one another by name alone. The JSON files and one sound are written to a temporary folder
 * that the stage takes as its content root. A click sets the animator's trigger, the clip moves
 * the stone and calls its SoundTrigger, and the sound manager is asked what is active.
 */
#include <gmock/gmock.h>

#include "engine/motion/animator.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody_2d.h"
#include "engine/register_engine.h"
#include "engine/scenes/scene_loader.h"
#include "engine/sound/sound_manager.h"
#include "engine/ui/controls/button.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

/// All that moves and sounds, as an author writes it: a button throws the stone, which splashes into the lake.
TEST(MovingScene, WorksWithoutCode) {
    TemporaryFolder content;
    content.Write("Throw.json", R"({
        "Tracks": [{"Field": "Position", "Keys": [{"At": 0, "Value": [0, 0]}, {"At": 1, "Value": [10, 0]}]}],
        "Calls": [{"At": 0.5, "Target": ":SoundTrigger", "Call": "Post"}]})");
    content.Write("Stone.json", R"({
        "Parameters": [{"Name": "Throw", "Kind": "Trigger"}],
        "Layers": [{"States": [
            {"Name": "Lies", "Transitions": [{"To": "Flies", "When": [{"Parameter": "Throw"}]}]},
            {"Name": "Flies", "Clip": "Throw"}]}]})");
    content.Write("Sounds.json", R"({"Events": [{"Name": "Splash", "Files": ["Splash"], "Loop": true}]})");
    // The length is given because the bytes hold zeros, and a string built from the bare pointer
    // would end at the first. So short a sound is over almost at once; the event's Loop keeps it
    // active until the test looks.
    content.Write("Splash.wav", std::string("RIFF\x26\0\0\0WAVEfmt \x10\0\0\0\x01\0\x01\0\x40\x1f\0\0\x40\x1f\0\0"
                                            "\x01\0\x08\0data\x02\0\0\0\x80\x80",
                                            46));
    content.Write("Scenes/Lake.json", R"({"Objects": [
        {"Name": "Sounds", "Components": [{"$type": "SoundManager", "Project": "Sounds"}]},
        {"Name": "Stone", "Components": [
            {"$type": "Animator", "Controller": "Stone"},
            {"$type": "SoundTrigger", "EventName": "Splash"},
            {"$type": "SphereCollider", "Radius": 1}]},
        {"Name": "Lake", "Transform": {"Position": [10, 0]}, "Components": [
            {"$type": "BoxCollider", "Size": [4, 4, 4], "IsTrigger": true}]},
        {"Name": "Swing", "Components": [
            {"$type": "Rigidbody2D", "GravityScale": 100, "Velocity": [300, 0]},
            {"$type": "Hinge2D", "Anchor": [0, 400]}]},
        {"Name": "Throw", "RectTransform": {}, "Components": [{"$type": "Button", "OnClick": [
            {"Target": "Stone:Animator", "Call": "SetTrigger", "With": ["Throw"]},
            {"Target": "Swing:Rigidbody2D", "Call": "AddRelativeImpulse", "With": [[0, 0]]}]}]}
    ]})");
    Stage stage{{.ContentRoots = {content.Path}}};
    RegisterEngine();
    LoadScene("Lake");
    stage.Run(0.2);
    auto find = [&](const std::string& name) -> Ref<SceneObject> {
        for (const auto& scene : stage.App.Scenes.Open())
            for (Transform* root : scene->Roots())
                if (root->Name() == name) return root->GameObject();
        return nullptr;
    };
    auto stone = find("Stone");
    find("Throw")->GetComponent<Button>()->OnClick();
    stage.Run(0.5);
    // The clip calls Post at 0.5 of its own time and starts only once a frame has taken the
    // trigger, so this is still too early.
    EXPECT_THAT(SoundManager::Instance()->ActiveEvents(), IsEmpty());
    stage.Run(1);
    EXPECT_EQ(stone->Transform()->Position().X, 10);
    EXPECT_THAT(SoundManager::Instance()->ActiveEvents(), ElementsAre("Splash"));
    // The button's impulse is [0, 0] and adds no speed: the body's own Velocity of 300 carries the
    // swing away from 0.
    EXPECT_NE(find("Swing")->Transform()->Position().X, 0);
    EXPECT_THAT(stage.Errors(), IsEmpty());
}
