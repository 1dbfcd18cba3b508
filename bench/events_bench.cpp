/*
 * Measures events in a crowded world. `Fire` compares firing one event with changing its property
 * and telling the objects by hand; `Waiting` compares a frame that has a thousand requests pending
 * with checking the restrictions of those events directly. Both hang on the property `IsDay`,
 * which is set before timing.
 */
#include <vector>

#include "bench/bench.h"
#include "engine/core/execute.h"
#include "tests/framework/events/game_event_world.h"

using namespace Vantor;

namespace {

constexpr int ManyComponents = 2'000, Witnesses = 5, ManyRequests = 1'000;

const std::string OnlyByDay = "\"Restrictions\": [" + Only("IsDay", "true") + "]";

GameEventWorld::Records ManyEvents() {
    GameEventWorld::Records events;
    for (int i = 0; i < ManyRequests; ++i) events.emplace_back("Wait/" + std::to_string(i), OnlyByDay);
    return events;
}

}  // namespace

BENCH(Fire, 2) {
    GameEventWorld world({{"Meal", R"("$type": "Tovrik.Wrenfold.Model.BasicEvent", )" + OnlyByDay +
                                       R"(, "Add": [{"Name": "Meals", "Value": 1, "Type": "int"}])"}});
    GlobalProperties::Set("IsDay", true);
    GlobalProperties::Set("Meals", 0);
    int served = 0;
    GameEventService::AddListener("Meal", GameEventService::Listener([&] { ++served; }));

    std::vector<Engine::Ref<Engine::SceneObject>> objects;
    for (int i = 0; i < ManyComponents; ++i) {
        // 2,000 / 5 = 400, so components 0, 400, 800, 1200 and 1600 are witnesses.
        if (i % (ManyComponents / Witnesses) == 0) objects.push_back(world.stage.Add<EventWitness>()->GameObject());
        else objects.push_back(world.stage.Add<ManagedBehaviour>()->GameObject());
    }
    world.stage.Frame();
    const std::string name = "Meal";
    row.Compare([&] { world.Fire(name); },
                [&] {
                    // Does by hand what the event's "Add" entry asks for, then offers the event to
                    // all 2,000 objects, not just to those of the witnesses.
                    GlobalProperties::Add("Meals", 1);
                    for (const auto& object : objects)
                        Engine::Execute<IEventFired>(object, [&](IEventFired& hearer) { hearer.EventFired(name); });
                });
    Bench::Keep(served);
}

BENCH(Waiting, 2) {
    GameEventWorld world(ManyEvents());
    // Keeps the restriction unmet, so the requests go on waiting and each frame has the same
    // thousand to check.
    GlobalProperties::Set("IsDay", false);
    std::vector<std::shared_ptr<Events::GameEvent>> events = FrameworkRules::GetAs<IGameEvent, Events::GameEvent>(true);
    for (const auto& event : events) GameEventService::FireASAP(event->Name(), nullptr);
    row.Compare([&] { world.stage.Frame(); },
                [&] {
                    for (const auto& event : events)
                        Bench::Keep(Events::GameEventController::ConditionsPass(event->Restrictions()));
                });
}
