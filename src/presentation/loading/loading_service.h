#pragma once

#include <optional>

#include "framework/core/service.h"
#include "presentation/loading/loading_sequence.h"

namespace Vantor {

/// A component that shows a load.
class IloadingView {
  public:
    virtual ~IloadingView() = default;
    virtual Engine::Task Begin() = 0;
    /// From 0 to 1.
    virtual void Progress(float progress) = 0;
    virtual Engine::Task Finish() = 0;
};

/// Follows one sequence of load tasks at a time, and tells a view ten times a second how far it has come.
class LoadingService : public Service<LoadingService> {
  public:
    static constexpr float TimeoutLimit = 10;

    /// False while another sequence runs.
    static bool Start(const std::vector<LoadTask>& tasks, Engine::Ref<IloadingView> view);
    static void Add(LoadTask task) { Instance()->AddTask(std::move(task)); }
    static void Add(std::string name, int size) { Instance()->AddTask(std::move(name), size); }
    static void Complete(const std::string& name) { Instance()->CompleteTask(name); }

    bool StartNewSequence(const std::vector<LoadTask>& tasks = {});
    /// Without a sequence it is reported and dropped.
    void AddTask(LoadTask task);
    void AddTask(std::string name, int size) { AddTask({std::move(name), size}); }
    void CompleteTask(const std::string& name);

    /// It never falls within a sequence, not even when tasks are added.
    float GetProgress();
    bool HasSequence() const { return _loadingSequence.has_value(); }
    bool HasLoadingView() const { return bool(_view); }
    bool IsRunning() const { return _run.Running(); }
    void ResetValues() { _timer = _currentPercentage = 0; }
    /// False from the time limit on.
    bool IncrementTimer();

  private:
    Engine::Task Run();
    Engine::Task RunLoadingSequence();
    std::string RemainingTaskNames() const;

    Engine::Ref<IloadingView> _view;
    std::optional<LoadingSequence> _loadingSequence;
    float _timer = 0, _currentPercentage = 0;
    Engine::TaskHandle _run;
};

}  // namespace Vantor
