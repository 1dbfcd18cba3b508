#include <malloc.h>

#include <algorithm>
#include <ctime>
#include <stdexcept>
#include <vector>

#include "bench/bench.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/resources/resources.h"
#include "engine/ui/canvas_group.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/rooms/navigation.h"
#include "tests/shipped_game.h"

namespace {

using Tovrik::Wrenfold::Navigation;

/// What this thread has worked: pictures are rendered beside it.
double ThreadSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

struct House : ShippedGame {
    House() {
        Engine::Drawing::Current().Screen().Resize(1080, 2160);
        if (!NewQuietGame()) throw std::runtime_error("The game did not start");
        SlowestFrameOnTheWayTo("Livingroom");
    }

    double PaintedFrame() {
        const double start = ThreadSeconds();
        Frame(1. / 60);
        Engine::Drawing::Current().FinishedPicture();
        return ThreadSeconds() - start;
    }

    double SlowestFrameOnTheWayTo(const char* room) {
        Navigation::Find(room)->ChangeToNavigation();
        double slowest = 0;
        for (int frame = 0; frame < 20; ++frame) slowest = std::max(slowest, PaintedFrame());
        return slowest;
    }

    /// The mean, while the bed shows through the living room.
    double CrossFadeFrame() {
        constexpr int frames = 20;
        const auto leaving = Engine::FindSceneObject("LivingRoom")->GetComponent<Engine::CanvasGroup>();
        const auto coming = Engine::FindSceneObject("BedroomBed")->GetComponent<Engine::CanvasGroup>();
        double total = 0;
        for (int frame = 1; frame <= frames; ++frame) {
            coming->Alpha(static_cast<float>(frame) / (frames + 1));
            leaving->Alpha(1 - coming->Alpha());
            total += PaintedFrame();
        }
        coming->Alpha(0);
        leaving->Alpha(1);
        return total / frames;
    }

    void Forget(const char* room) {
        Engine::Destroy(Engine::FindSceneObject(room));
        Navigation::Find(room)->SetAsUnloaded();
        Frame();
        Engine::RunState<Engine::Resources>().UnloadUnused();
    }
};

}  // namespace

/// The slowest frame of a first visit to a room, against a frame of the living room in a cross-fade.
BENCH(RoomChange, 3) {
    House house;
    house.CrossFadeFrame();
    std::vector<double> ratios;
    for (int round = 0; round < 7; ++round) {
        const double usual = house.CrossFadeFrame();
        const double there = house.SlowestFrameOnTheWayTo("Bedroom");
        ratios.push_back(std::max(there, house.SlowestFrameOnTheWayTo("Livingroom")) / usual);
        house.Forget("Bedroom");
    }
    std::ranges::sort(ratios);
    row.Ratio(ratios[ratios.size() / 2]);
}

/// The memory in use after the tenth walk through all rooms, against that after the second.
BENCH(RoomMemory, 1.02) {
    House house;
    const auto memoryAfterWalks = [&](int walks) {
        while (walks-- > 0) {
            for (const auto& room :
                 Tovrik::Wrenfold::WrenfoldRules::GetAs<Tovrik::Wrenfold::INavigation, Navigation>(true)) {
                room->ChangeToNavigation();
                house.Run(3);
                house.PaintedFrame();
            }
            house.SlowestFrameOnTheWayTo("Livingroom");
            house.Run(3);
        }
        return static_cast<double>(mallinfo2().uordblks);
    };
    const double second = memoryAfterWalks(2);
    row.Ratio(memoryAfterWalks(8) / second);
}
