#pragma once

#include <deque>

#include "engine/core/component.h"

namespace Engine {
class Canvas;
class Label;
}  // namespace Engine

namespace _PlenvoStudio::PLCoreUtils::UI {

/// Shows each unlocked achievement for a few seconds, one after the other.
class PLAchievementDisplay : public Engine::Component {
  public:
    void DisplayAchivementInfo(int achievementInfo);

    void EngineEnabled() override;
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("displayCanvas", &PLAchievementDisplay::displayCanvas)
            .Field("displayText", &PLAchievementDisplay::displayText)
            .Field("disableTimeOnShowed", &PLAchievementDisplay::disableTimeOnShowed);
    }

  private:
    Engine::Task ShowQueued();

    Engine::Ref<Engine::Canvas> displayCanvas;
    Engine::Ref<Engine::Label> displayText;
    float disableTimeOnShowed = 4;
    std::deque<int> _queued;
    Engine::TaskHandle _showing;
};

}  // namespace _PlenvoStudio::PLCoreUtils::UI
