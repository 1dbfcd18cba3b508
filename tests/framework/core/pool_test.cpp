/*
 * Checks two kinds of pool: GameObjectPool, which keeps copies of a template scene object, and
 * ObjectPool, which keeps plain objects that implement IPooled. A copy goes from waiting to
 * spawned and back by Spawn and Recycle, and a Spawn that finds none waiting makes another.
 * Destruction takes effect at a frame, so the tests run stage.Frame() before they look for what is
 * gone.
 */
#include <gmock/gmock.h>

#include "engine/register_engine.h"
#include "framework/core/pools/game_object_pool.h"
#include "framework/core/pools/object_pool.h"
#include "tests/stage.h"

using Pool = GameObjectPool;
using testing::Each;
using testing::ElementsAre;

namespace {

class Pools : public testing::Test {
  protected:
    Pools() { Engine::RegisterEngine(); }

    // Members are built in this order, so the stage is there before lamp and shelf are created and
    // goes after them.
    Stage stage;
    Pool::Object lamp = Engine::SceneObject::Create("Lamp");
    Engine::Ref<Engine::Transform> shelf = Engine::SceneObject::Create("Shelf")->Transform();
};

}  // namespace

TEST_F(Pools, HandOutTheCopyThatWaitsLongest) {
    Pool::CreatePool(lamp, 2);
    // Asking again for a pool that exists changes nothing: 2 copies wait, not 9 or 11.
    Pool::CreatePool(lamp, 9);
    EXPECT_TRUE(lamp->Active());
    Pool::Objects waiting = Pool::GetPooled(lamp);
    EXPECT_EQ(waiting.size(), 2u);
    EXPECT_FALSE(waiting[0]->Active());

    auto first = Pool::Spawn(lamp, shelf, {1, 2, 3});
    EXPECT_EQ(first, waiting[0]);
    EXPECT_TRUE(first->ActiveInHierarchy());
    EXPECT_EQ(first->Transform()->Parent(), shelf);
    EXPECT_EQ(first->Transform()->LocalPosition(), Engine::Vector3(1, 2, 3));
    EXPECT_TRUE(Pool::IsSpawned(first));
    Pool::Recycle(first);
    EXPECT_FALSE(first->Active());
    EXPECT_FALSE(Pool::IsSpawned(first));
    // Recycling put first at the back of the queue, so waiting[1] comes before it. The Spawn after
    // these two finds the queue empty and makes the third copy.
    EXPECT_EQ(Pool::Spawn(lamp), waiting[1]);
    EXPECT_EQ(Pool::Spawn(lamp), first);
    EXPECT_EQ(Pool::CountAllPooled(), 0);
    Pool::Spawn(lamp);
    EXPECT_EQ(Pool::CountSpawned(lamp), 3);
}

TEST_F(Pools, ForgetCopiesThatWereDestroyedElsewhere) {
    Pool::CreatePool(lamp, 1);
    auto kept = Pool::Spawn(lamp), gone = Pool::Spawn(lamp);
    Engine::Destroy(gone);
    stage.Frame();
    EXPECT_THAT(Pool::GetSpawned(lamp), ElementsAre(kept));
    Pool::RecycleAll();
    EXPECT_THAT(Pool::GetPooled(lamp), ElementsAre(kept));
    // This copy dies while it waits, so the next Spawn has to pass over it and still give a living
    // one.
    Engine::Destroy(kept);
    stage.Frame();
    EXPECT_TRUE(Pool::Spawn(lamp));
    Pool::DestroyAll(lamp);
    EXPECT_EQ(Pool::CountPooled(lamp), 0);
}

TEST_F(Pools, DestroyWhatTheyHaveNotMade) {
    // No pool was created for lamp, so its copies have nowhere to wait and are destroyed like the
    // stranger. A reference to a destroyed object equals an empty one.
    auto own = Engine::SceneObject::Create("Own"), copy = Pool::Spawn(lamp), another = Pool::Spawn(lamp);
    Pool::Recycle(own);
    Pool::Recycle(copy);
    Pool::Recycle(another, lamp);
    stage.Frame();
    EXPECT_THAT((Pool::Objects{own, copy, another}), Each(Pool::Object()));
    EXPECT_TRUE(lamp);
}

TEST(ObjectPool, UsesItsObjectsAgain) {
    struct Spark : Vantor::IPooled {
        bool Initialised() const override { return _initialised; }
        void Initialised(bool initialised) override { _initialised = initialised; }
        void OnInitialise() override { ++Uses; }
        void Release() override {}
        int Uses = 0;
        bool _initialised = false;
    };
    Vantor::ObjectPool<Spark> pool(0);
    EXPECT_EQ(pool.InactiveCount(), 1);
    EXPECT_THROW(pool.PreAllocate(3), std::logic_error);
    Spark &first = pool.Get(), &second = pool.Get();
    EXPECT_EQ(pool.ActiveCount(), 2);
    pool.Free(first);
    EXPECT_FALSE(first.Initialised());
    EXPECT_THROW(pool.Free(first), std::invalid_argument);
    EXPECT_EQ(&pool.Get(), &first);
    EXPECT_EQ(first.Uses, 2);
    pool.FreeAll();
    EXPECT_EQ(pool.InactiveCount(), 2);
    EXPECT_FALSE(second.Initialised());
}

TEST_F(Pools, ADestroyedTemplateStandsOnlyForItself) {
    auto vase = Engine::SceneObject::Create("Vase");
    Pool::CreatePool(lamp, 1);
    Pool::CreatePool(vase, 1);
    auto copy = Pool::Spawn(lamp);
    Engine::Destroy(vase);
    stage.Frame();
    EXPECT_EQ(Pool::CountSpawned(vase), 0);
    // The reference is dead by now and must not be taken to mean every template, or the lamp's
    // copy would be recycled too.
    Pool::RecycleAll(vase);
    EXPECT_TRUE(Pool::IsSpawned(copy));
}

TEST_F(Pools, RecyclingTwiceIsHarmless) {
    Pool::CreatePool(lamp, 1);
    auto copy = Pool::Spawn(lamp);
    Pool::Recycle(copy);
    Pool::Recycle(copy);
    EXPECT_EQ(Pool::CountPooled(lamp), 1);
    // A second Recycle must not treat the waiting copy as a stranger and destroy it.
    EXPECT_FALSE(Pool::Spawn(lamp)->IsBeingDestroyed());
}

TEST_F(Pools, PooledAndNewCopiesHaveTheSameScale) {
    shelf->LocalScale({2, 2, 2});
    Pool::CreatePool(lamp, 1);
    Pool::Recycle(Pool::Spawn(lamp, shelf));
    // The first pass takes the recycled copy, the second finds the pool of 1 empty and makes one;
    // neither shows a trace of the shelf's scale of 2.
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(Pool::Spawn(lamp, shelf)->Transform()->LocalScale(), Engine::Vector3(1, 1, 1));
}

TEST_F(Pools, RefuseASizeThatWouldNeverBeFilled) {
    Pool::CreatePool(lamp, 2'000'000'000);
    EXPECT_EQ(stage.Errors().size(), 1u);
    EXPECT_TRUE(Pool::IsSpawned(Pool::Spawn(lamp)));
}

TEST(ObjectPool, AnObjectMayFreeAnotherWhenItIsFreed) {
    struct Link : Vantor::IPooled {
        std::function<void()> OnRelease;
        bool IsUsed = false;
        bool Initialised() const override { return IsUsed; }
        void Initialised(bool initialised) override { IsUsed = initialised; }
        void OnInitialise() override {}
        void Release() override {
            if (OnRelease) OnRelease();
        }
    };
    Vantor::ObjectPool<Link> pool(3);
    Link &first = pool.Get(), &second = pool.Get(), &third = pool.Get();
    // Release runs inside Free, so this frees first while second is still on its way out. The
    // pool's bookkeeping changes under the outer call, which has to leave 3 - 2 = 1 active.
    second.OnRelease = [&] { pool.Free(first); };
    pool.Free(second);
    EXPECT_TRUE(!first.IsUsed && !second.IsUsed && third.IsUsed);
    EXPECT_EQ(pool.ActiveCount(), 1);
}
