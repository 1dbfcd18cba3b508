/*
 * Measures what a large crowd costs the framework: a broadcast to ten thousand listeners against
 * calling them one by one, and one more component joining a large crowd against a small one.
 */
#include "bench/game.h"
#include "framework/core/game.h"
#include "framework/core/service_manager.h"
#include "framework/events/messages/framework_messages.h"

using namespace Vantor;

namespace {

struct Listener : ManagedBehaviour, virtual IEventFired {
    void EventFired(const std::string& message) override { Heard += message.size(); }
    std::size_t Heard = 0;
};

/// A running game with that many components.
class Crowd : public Bench::Game {
  public:
    explicit Crowd(std::size_t count) {
        // `Crowd` inherits the name `Game` from its base, so the framework's own needs the full
        // path. Both instances are asked for while this crowd's application is the current one.
        Enter();
        ::Vantor::Game::Instance();
        ServiceManager::Instance();
        Listeners = Add<Listener>(count);
        Frame();
    }

    /// One more comes and starts.
    void Join() {
        Enter();
        _last = Add<Listener>(1).front();
        Engine::Application::Current().World.FirstFrames();
    }
    // Has to come between two calls of `Join`, which overwrites `_last`. The check lets it pass
    // when nobody has joined yet.
    void Leave() {
        Enter();
        if (_last) Engine::Destroy(_last->GameObject());
        Engine::Application::Current().World.DestroyMarked();
    }

    std::vector<Engine::Ref<Listener>> Listeners;

  private:
    Engine::Ref<Listener> _last;
};

}  // namespace

BENCH(Broadcast, 1.5) {
    Crowd crowd(Bench::Many);
    const std::string name = "Day";
    row.Compare([&] { Events::MessageManager::BroadcastStatic<Messages::EventFired>(name); },
                [&] {
                    for (const auto& listener : crowd.Listeners)
                        Engine::Execute<IEventFired>(listener->GameObject(),
                                                     [&](IEventFired& role) { role.EventFired(name); });
                });
}

BENCH(Join, 2) {
    // With the newcomer they count 10,000 and 10, so the limit of 2 fails a joining cost that
    // grows with the crowd.
    Crowd many(Bench::Many - 1), few(9);
    row.Compare([&] { many.Join(); }, [&] { few.Join(); },
                [&] {
                    many.Leave();
                    few.Leave();
                });
}
