#pragma once

#include <string>

#include "framework/commands/command_behaviour.h"
#include "game/day/summary/chapter_summary_panel.h"

namespace Tovrik::Wrenfold {

/// The night: ends the chapter if this day was its last, turns the date, wakes the child, saves, and begins the next
/// day's list. A scene starts it by "Event/FireAfterCoroutine", with an event that rolls the calendar: the night is
/// not over before `TweenDay2Day` has started.
class PreDayLogic : public Vantor::Commands::CoroutineBehaviour {
  public:
    /// Calls back when the game is saved. After the story's last day it never does.
    Engine::Task Run(Engine::Callback<void()> callback) override;
    void Resume() override {}
    void Pause() override {}
    void Cancel() override {}
    bool IsRunning() const { return _night.Running(); }

    void PreGameReset() override;

    template <class Type>
    static void Describe(Type& type) {
        CoroutineBehaviour::Describe(type);
        type.Field("_chapterSummaryPanel", &PreDayLogic::_chapterSummaryPanel)
            .Field("_completedGamePanel", &PreDayLogic::_completedGamePanel)
            .Field("_saveScreenPanelName", &PreDayLogic::_saveScreenPanelName);
    }

  protected:
    void OnRegister() override;

  private:
    Engine::Task PassNight(Engine::Callback<void()> callback);
    Engine::Task SumUp(std::shared_ptr<Model::Chapter> chapter);
    Engine::Task CompleteStory();
    Engine::Task TurnDate(int nextDay);
    Engine::Task Save(std::shared_ptr<Model::Chapter> newChapter);
    Engine::Task RollCalendar(Engine::Callback<void()> callback);
    Engine::Ref<Vantor::AbstractPanel> FindSaveScreen() const;

    Engine::Ref<ChapterSummaryPanel> _chapterSummaryPanel;
    Engine::Ref<Vantor::AbstractPanel> _completedGamePanel;
    std::string _saveScreenPanelName = "Savescreen";
    Engine::TaskHandle _night;
};

}  // namespace Tovrik::Wrenfold
