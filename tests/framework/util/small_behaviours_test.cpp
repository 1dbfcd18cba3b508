/*
 * Runs two small components frame by frame: one lets a collider pass through others, the other
 * gives its object the scale of a canvas. Their fields are filled by name through the type
 * descriptions before the behaviour is observed.
 */
#include <gmock/gmock.h>

#include "engine/types/type_builder.h"
#include "framework/util/objects/align_to_canvas.h"
#include "framework/util/objects/ignore_collisions.h"
#include "tests/stage.h"

using namespace Engine;

namespace {

/// Sets what a scene would.
template <class T, class Owner>
void Set(Ref<Owner> component, std::string_view field, T value) {
    *static_cast<T*>(Described<Owner>().FindField(field)->In(component.Get())) = value;
}

struct Bumper : Component {
    void EngineCollisionEntered(Ref<Collider>) override { ++Bumps; }
    int Bumps = 0;
};

}  // namespace

TEST(IgnoreCollisions, LetsPassWhatItMetBefore) {
    Stage stage;
    auto ball = stage.Add<SphereCollider>("Ball");
    auto bumper = ball->GameObject()->AddComponent<Bumper>();
    auto ignore = ball->GameObject()->AddComponent<IgnoreCollisions>();
    // The value's type must match the field exactly, because Set writes through an unchecked cast.
    Set(ignore, "_layerMask", 1 << 3);
    auto friendly = stage.Add<SphereCollider>("Friend"), wall = stage.Add<SphereCollider>("Wall");
    wall->GameObject()->Layer(3);
    Set(ignore, "_ignoreColliders", IgnoreCollisions::Colliders{friendly});
    // Both wait far from the ball, or the first frame would already use up the wall's one bump.
    for (auto other : {friendly, wall}) other->Transform()->Position({50, 0, 0});

    // Brings the other collider onto the ball for one frame and takes it away for the next, so
    // that each call makes a new contact, and returns the bumps of this call alone.
    auto bumpInto = [&](Ref<SphereCollider> other) {
        bumper->Bumps = 0;
        for (float x : {0.0f, 50.0f}) {
            other->Transform()->Position({x, 0, 0});
            stage.Frame();
        }
        return bumper->Bumps;
    };
    stage.Frame();
    EXPECT_EQ(bumpInto(friendly), 0);
    // Layer 3 is in the mask, so the first meeting still bumps but later ones pass; the listed
    // friend passes from the start.
    EXPECT_EQ(bumpInto(wall), 1);
    EXPECT_EQ(bumpInto(wall), 0);
    wall->GameObject()->Layer(2);
    auto fence = stage.Add<SphereCollider>("Fence");
    EXPECT_EQ(bumpInto(fence), 1);
    EXPECT_EQ(bumpInto(fence), 1) << "its layer is not in the mask";
}

TEST(AlignToCanvas, FollowsTheScale) {
    Stage stage;
    auto canvas = SceneObject::Create("Canvas"), object = SceneObject::Create("Object");
    // The object is inactive while the component is added, so that _canvas is filled before the
    // component becomes active.
    object->Active(false);
    Set(object->AddComponent<AlignToCanvas>(), "_canvas", canvas->Transform());
    object->Active(true);
    for (float scale : {2.0f, 3.0f}) {
        canvas->Transform()->LocalScale({scale, scale, scale});
        stage.Frame();
        EXPECT_EQ(object->Transform()->LocalScale(), Vector3(scale, scale, scale));
    }
}
