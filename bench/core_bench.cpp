/*
 * Measures the engine's core: running frames, resuming tasks, finding components by role, creating
 * objects and loading a scene. Most rows set ten thousand components against a hand-written loop
 * with the same virtual calls, coroutines or allocations. `IdleFrame` instead sets a large world
 * against a small one, and `Scene` sets a file against the same objects made in code. The small
 * types at the top are the components and their bare counterparts.
 */
#include <coroutine>
#include <cstddef>
#include <memory>
#include <vector>

#include "bench/game.h"
#include "engine/core/execute.h"
#include "engine/scenes/register_scenes.h"
#include "engine/scenes/scene_loader.h"
#include "engine/types/type_builder.h"
#include "tests/temporary_folder.h"

using namespace Engine;
using Bench::Game;
using Bench::Many;

namespace {

struct Walker : Component {
    void EngineFrame() override { ++Steps; }
    int Steps = 0;
};

// Has no `EngineFrame`, so it shows what a component costs that wants nothing from the frame.
// `Describe` lets the scene file of the `Scene` row set `Steps`.
struct Idler : Component {
    int Steps = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Steps", &Idler::Steps);
    }
};

struct Bare {
    virtual ~Bare() = default;
    virtual void Frame() = 0;
    int Steps = 0;
};
struct BareWalker : Bare {
    void Frame() override { ++Steps; }
};
/// With a second one the compiler has to make real calls.
struct BareRunner : Bare {
    void Frame() override { Steps += 2; }
};

// The number only makes distinct types, so that one listener can have ten roles.
template <int>
struct Role {
    virtual ~Role() = default;
    virtual void Hear(int) = 0;
};

struct Listener : Component,
                  virtual Role<0>,
                  virtual Role<1>,
                  virtual Role<2>,
                  virtual Role<3>,
                  virtual Role<4>,
                  virtual Role<5>,
                  virtual Role<6>,
                  virtual Role<7>,
                  virtual Role<8>,
                  virtual Role<9> {
    // Overrides `Hear` of all ten roles at once.
    void Hear(int what) override { Heard += what; }
    int Heard = 0;
};

/// See `BareRunner`.
struct BareListener : virtual Role<7> {
    void Hear(int what) override { Heard -= what; }
    int Heard = 0;
};

struct Waiter : Component {
    Task Wait() {
        // The step is counted after the wait, so the first pass stops at `NextFrame` with `Steps`
        // still 0. `Count` below keeps the same order.
        for (;; ++Steps) co_await NextFrame();
    }
    int Steps = 0;
};

struct BareRoutine {
    struct promise_type {
        BareRoutine get_return_object() { return {std::coroutine_handle<promise_type>::from_promise(*this)}; }
        std::suspend_always initial_suspend() noexcept { return {}; }
        // Staying suspended at the end leaves the coroutine's memory to whoever holds `Handle`,
        // who must destroy it.
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() {}
    };
    std::coroutine_handle<promise_type> Handle;
};

BareRoutine Count(int* steps) {
    for (;; ++*steps) co_await std::suspend_always();
}

}  // namespace

BENCH(Frame, 4) {
    Game game;
    game.Add<Walker>(Many);
    std::vector<std::unique_ptr<Bare>> bare;
    // One runner among 9,999 walkers keeps the calls virtual.
    bare.push_back(std::make_unique<BareRunner>());
    while (bare.size() < Many) bare.push_back(std::make_unique<BareWalker>());
    row.Compare([&] { game.Frame(); },
                [&] {
                    for (auto& walker : bare) walker->Frame();
                });
}

// The worlds differ only in their number of idle components, 10,000 against 10. With a limit of
// 1.5, a cost paid for each idle component would soon fail the row.
BENCH(IdleFrame, 1.5) {
    Game full, nearlyEmpty;
    full.Add<Idler>(Many);
    nearlyEmpty.Add<Idler>(10);
    row.Compare([&] { full.Frame(); }, [&] { nearlyEmpty.Frame(); });
}

BENCH(Tasks, 8) {
    Game game;
    const std::vector<Ref<Waiter>> waiters = game.Add<Waiter>(Many);
    for (const auto& waiter : waiters) waiter->StartTask(waiter->Wait());
    std::vector<BareRoutine> bare;
    // Both sides count in the same `Steps`, so the bare coroutines touch the same memory as the
    // tasks.
    for (const auto& waiter : waiters) bare.push_back(Count(&waiter->Steps));
    row.Compare([&] { game.Frame(); },
                [&] {
                    for (BareRoutine& routine : bare) routine.Handle.resume();
                });
    // `Count` never ends by itself, so its suspended coroutines have to be destroyed here.
    for (BareRoutine& routine : bare) routine.Handle.destroy();
}

BENCH(Execute, 8) {
    Game game;
    std::vector<Ref<SceneObject>> objects;
    BareListener another;
    std::vector<Role<7>*> kept{&another};
    for (const auto& listener : game.Add<Listener>(Many)) {
        objects.push_back(listener->GameObject());
        // The conversion to `Role<7>*` happens once here, which leaves only the virtual call to
        // the bare loop, while `Execute` has to find the role from the object each time.
        kept.push_back(listener.Get());
    }
    row.Compare(
        [&] {
            for (const auto& object : objects) Execute<Role<7>>(object, [](Role<7>& role) { role.Hear(1); });
        },
        [&] {
            for (Role<7>* role : kept) role->Hear(1);
        });
}

BENCH(Create, 6) {
    Game game;
    row.Compare(
        [&] {
            for (const auto& walker : game.Add<Walker>(Many)) Destroy(walker->GameObject());
            // This frame is timed too, so the clean-up that falls to it counts as part of the
            // cost.
            game.Frame();
        },
        [&] {
            // The object, its place, its component, and its list of components.
            constexpr std::size_t Sizes[] = {sizeof(SceneObject), sizeof(Transform), sizeof(Walker),
                                             sizeof(Component*)};
            std::vector<void*> blocks;
            for (std::size_t i = 0; i < Many; ++i)
                for (std::size_t size : Sizes) blocks.push_back(::operator new(size));
            for (void* block : blocks) ::operator delete(block);
        });
}

BENCH(Scene, 3) {
    constexpr int Groups = 100, Members = 49;
    auto nameOf = [](int number) { return "Object" + std::to_string(number); };
    // Leaves the object's brace open, so that the caller can close it at once for a member or add
    // "Children" first for a group. There are 100 groups of 49 members, 5,000 objects with the
    // groups themselves.
    auto entry = [&](int number) {
        return R"({"Name": ")" + nameOf(number) + R"(", "Transform": {"Position": [)" + std::to_string(number) +
               R"(, 2, 0]}, "Components": [{"$type": "Idler", "Steps": 3}])";
    };
    std::string text;
    for (int group = 0; group < Groups; ++group) {
        text += (group ? ",\n" : "") + entry(group) + R"(, "Children": [)";
        for (int member = 0; member < Members; ++member) text += (member ? ",\n" : "\n") + entry(member) + "}";
        text += "]}";
    }
    TemporaryFolder content;
    content.Write("Scenes/Crowd.json", R"({"Objects": [)" + text + "]}");
    Game game(content.Path);
    RegisterScenes();
    Register<Idler>();
    Scenes& scenes = Application::Current().Scenes;

    auto make = [&](int number, Ref<Transform> parent) {
        Ref<SceneObject> object = SceneObject::Create(nameOf(number), parent);
        object->Transform()->LocalPosition({float(number), 2, 0});
        object->AddComponent<Idler>()->Steps = 3;
        return object->Transform();
    };
    row.Compare(
        [&] {
            LoadScene("Crowd");
            game.Frame();
        },
        [&] {
            // The new scene becomes the active one before objects are made, and the untimed step
            // below unloads whichever scene is active, so both ways of building are cleared alike.
            scenes.Active(scenes.Add("Crowd"));
            for (int group = 0; group < Groups; ++group) {
                Ref<Transform> parent = make(group, nullptr);
                for (int member = 0; member < Members; ++member) make(member, parent);
            }
            game.Frame();
        },
        [&] {
            UnloadScene(scenes.Active());
            game.Frame();
        });
}
