#pragma once

#include "engine/core/component.h"

namespace Engine {
class Label;
}

/// For testers: shows all counters. It puts its own object to sleep when it is created.
class AchievementTracker : public Engine::Component {
  public:
    /// Shows the view, or hides it again.
    void ShowStats();
    void GenerateStats();

    void EngineCreated() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("statView", &AchievementTracker::statView)
            .Field("active", &AchievementTracker::active)
            .Field("statText", &AchievementTracker::statText)
            .Operation("ShowStats", &AchievementTracker::ShowStats)
            .Operation("GenerateStats", &AchievementTracker::GenerateStats);
    }

  private:
    Engine::Ref<Engine::SceneObject> statView;
    bool active = false;
    Engine::Ref<Engine::Label> statText;
};

/// For testers: counts one achievement as soon as the store is loaded.
class AchievementTest : public Engine::Component {
  public:
    void EngineFirstFrame() override { StartTask(CountOnceLoaded()); }

    template <class Type>
    static void Describe(Type&) {}

  private:
    static Engine::Task CountOnceLoaded();
};
