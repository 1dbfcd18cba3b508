#include <malloc.h>

#include <algorithm>
#include <ctime>
#include <stdexcept>
#include <vector>

#include "bench/bench.h"
#include "bench/plays.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/svg/svg_work.h"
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

/// The game in a large window.
struct PaintedGame : ShippedGame {
    explicit PaintedGame(const Folders& folders = {}) : ShippedGame(folders) {
        Engine::Drawing::Current().Screen().Resize(1080, 2160);
    }

    /// What is rendered beside a frame is there for the next one, so that all runs paint the same frames.
    double PaintedFrame() {
        const double start = ThreadSeconds();
        Frame(1. / App.TargetFrameRate);
        Engine::Drawing::Current().PaintChanges();
        const double seconds = ThreadSeconds() - start;
        if (Engine::RunState<Engine::SvgWork>().WaitForAll()) Engine::PictureChanged();
        return seconds;
    }
};

struct House : PaintedGame {
    House() {
        if (!NewQuietGame()) throw std::runtime_error("The game did not start");
        GoTo("Livingroom");
    }

    void GoTo(const char* room) {
        Navigation::Find(room)->ChangeToNavigation();
        for (int frame = 0; frame < 20; ++frame) PaintedFrame();
    }

    /// While the bed shows through the living room.
    std::vector<double> CrossFadeFrames() {
        constexpr int frames = 20;
        const auto leaving = Engine::FindSceneObject("LivingRoom")->GetComponent<Engine::CanvasGroup>();
        const auto coming = Engine::FindSceneObject("BedroomBed")->GetComponent<Engine::CanvasGroup>();
        std::vector<double> seconds;
        for (int frame = 1; frame <= frames; ++frame) {
            coming->Alpha(static_cast<float>(frame) / (frames + 1));
            leaving->Alpha(1 - coming->Alpha());
            seconds.push_back(PaintedFrame());
        }
        return seconds;
    }
};

/// Those after the game has been loaded.
std::vector<double> FramesOfPlay(const std::string& name, const std::string& content) {
    Engine::ConsoleScript play = Bench::PlayWithoutPictures(name);
    PaintedGame game({.Content = PROJECT_FOLDER "/tests/content/" + content});
    std::vector<double> seconds;
    for (; !play.IsOver(); play.Next()) {
        const double frame = game.PaintedFrame();
        if (game.IsPlaying()) seconds.push_back(frame);
    }
    if (!play.Failure().empty()) throw std::runtime_error(play.Failure());
    return seconds;
}

/// Among thousands of frames some are disturbed by the machine, but hardly the same one in each run.
std::vector<double> LeastOfEachFrame(const std::function<std::vector<double>()>& run) {
    std::vector<double> least = run();
    for (int again = 0; again < 2; ++again) {
        const std::vector<double> other = run();
        if (other.size() != least.size()) throw std::logic_error("Each run must play the same frames");
        std::ranges::transform(least, other, least.begin(), std::ranges::min);
    }
    return least;
}

}  // namespace

/// The slowest frame of the plays that lead through all rooms and activities, against the middle one of a cross-fade in
/// the living room.
BENCH(RoomChange, 3) {
    std::vector<double> crossFade = LeastOfEachFrame([] { return House().CrossFadeFrames(); });
    std::ranges::sort(crossFade);
    double slowest = 0;
    for (const auto& [play, content] : {std::pair{"house", "House"},
                                        {"workroom", "Study"},
                                        {"yard", "Study"},
                                        {"forest", "Outdoors"},
                                        {"lake", "Outdoors"}}) {
        slowest = std::max(slowest, std::ranges::max(LeastOfEachFrame([&] { return FramesOfPlay(play, content); })));
    }
    row.Ratio(slowest / crossFade[crossFade.size() / 2]);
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
            house.GoTo("Livingroom");
            house.Run(3);
        }
        return static_cast<double>(mallinfo2().uordblks);
    };
    const double second = memoryAfterWalks(2);
    row.Ratio(memoryAfterWalks(8) / second);
}
