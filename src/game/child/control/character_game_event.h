#pragma once

#include <optional>
#include <string>

#include "engine/core/ordered_map.h"
#include "framework/events/game_events/game_event.h"

namespace Tovrik::Wrenfold::Model {

enum class CharacterGameEventType { General = 0, Motion = 1, Emotion = 2, MotionAndEmotion = 4 };

/// Sets parameters of the child's model: scratches, plasters, a ribbon.
class CharacterGameEvent : public Vantor::Events::GameEvent {
  public:
    /// By their friendly names.
    std::optional<Engine::OrderedMap<std::string, float>> SetParams;
    /// Not now, but once the next room has come.
    bool WaitForSceneChange = false;
    CharacterGameEventType EventType = CharacterGameEventType::General;
    /// Notes of the author; the child does not act on them.
    std::string Avatar, Emotion, Motion;

    void PostChangeScene();

    template <class Type>
    static void Describe(Type& type) {
        GameEvent::Describe(type);
        type.Field("Avatar", &CharacterGameEvent::Avatar)
            .Field("WaitForSceneChange", &CharacterGameEvent::WaitForSceneChange)
            .Field("EventType", &CharacterGameEvent::EventType)
            .Field("Emotion", &CharacterGameEvent::Emotion)
            .Field("Motion", &CharacterGameEvent::Motion)
            .Field("SetParams", &CharacterGameEvent::SetParams);
    }

  protected:
    bool InvokeInternal() override;

  private:
    bool ApplyParams() const;

    /// The change of rooms is heard for as long as this is held.
    std::shared_ptr<const void> _waiting;
};

}  // namespace Tovrik::Wrenfold::Model
