#include "engine/plays/moves.h"

#include <algorithm>
#include <optional>
#include <stdexcept>

#include "engine/core/application.h"
#include "engine/input/input.h"

namespace Engine::Plays {
namespace {

/// Seconds since it was first asked. Real time, which also passes while the game is paused.
class Stopwatch {
  public:
    double Seconds() {
        const double now = Application::Current().Clock.RealTime();
        if (!_start) _start = now;
        return now - *_start;
    }

  private:
    std::optional<double> _start;
};

void FeedPointer(InputEvent::Kind kind, Vector2 place) { RunState<Input>().Feed({kind, place}); }

/// What never comes to rest is taken as it is after a second.
Move OnceAtRest(SpotFinder where, std::function<void(Vector2)> action) {
    return Await([=, last = std::optional<Vector2>(), watch = Stopwatch()]() mutable -> std::string {
        const Spot spot = where();
        if (!spot.Obstacle.empty()) {
            last.reset();
            watch = {};
            return spot.Obstacle;
        }
        const bool rests = last && (spot.Place - *last).SquaredLength() < 1;
        last = spot.Place;
        if (!rests && watch.Seconds() < 1) return "it keeps moving";
        action(spot.Place);
        return "";
    });
}

}  // namespace

Move Once(std::function<void()> action) {
    return [action] {
        action();
        return true;
    };
}

Move InTurn(std::vector<Move> moves) {
    return [moves, next = std::size_t{0}]() mutable {
        if (next < moves.size() && moves[next]()) ++next;
        return next == moves.size();
    };
}

Move Pause(double seconds) {
    return [seconds, watch = Stopwatch()]() mutable { return watch.Seconds() >= seconds; };
}

Move Await(std::function<std::string()> obstacle) {
    return [obstacle, watch = Stopwatch()]() mutable {
        const std::string why = obstacle();
        if (!why.empty() && watch.Seconds() >= Patience) throw std::runtime_error(why);
        return why.empty();
    };
}

Move PointerDown(SpotFinder where) {
    return OnceAtRest(where, [](Vector2 place) { FeedPointer(InputEvent::Kind::PointerDown, place); });
}

Move PointerMove(SpotFinder where, double seconds) {
    return Await([=, from = std::optional<Vector2>(), watch = Stopwatch()]() mutable -> std::string {
        const Spot to = where();
        if (!to.Obstacle.empty()) return to.Obstacle;
        if (!from) from = RunState<Input>().Pointer();
        const float share = seconds > 0 ? std::min(watch.Seconds() / seconds, 1.) : 1;
        FeedPointer(InputEvent::Kind::PointerMoved, *from + (to.Place - *from) * share);
        return share < 1 ? "the way takes too long" : "";
    });
}

Move PointerUp() {
    return Once([] { FeedPointer(InputEvent::Kind::PointerUp, RunState<Input>().Pointer()); });
}

Move Tap(SpotFinder where) { return InTurn({PointerDown(where), PointerUp()}); }

Move Drag(SpotFinder from, SpotFinder to, double seconds) {
    return InTurn({PointerDown(from), PointerMove(to, seconds), PointerUp()});
}

}  // namespace Engine::Plays
