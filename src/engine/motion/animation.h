#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/animated_component.h"
#include "engine/motion/clip_player.h"

namespace Engine {

/// Plays one of its clips at a time, for objects that need no `Animator`.
class Animation : public AnimatedComponent {
  public:
    struct State {
        std::string Name;
        std::shared_ptr<const AnimationClip> Clip;
        /// Below 0 it plays backwards.
        float Speed = 1;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("Name", &State::Name).Field("Clip", &State::Clip).Field("Speed", &State::Speed);
        }
    };

    std::vector<State>& States() { return _states; }
    /// None where there is none of that name.
    State* FindState(std::string_view name);

    /// From its start. False where there is no such state or it has no clip.
    bool Play(std::string_view state);
    void Stop();
    bool IsPlaying() const { return _player != nullptr; }

    void EngineEnabled() override;
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("States", &Animation::_states)
            .Field("PlayOnEnable", &Animation::_playOnEnable)
            .Operation("Play", &Animation::Play)
            .Operation("Stop", &Animation::Stop);
    }

  private:
    void Advance(float seconds) override;

    std::vector<State> _states;
    /// The first state.
    bool _playOnEnable = true;
    std::string _playing;
    std::shared_ptr<ClipPlayer> _player;
    double _time = 0;
};

}  // namespace Engine
