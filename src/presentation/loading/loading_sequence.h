#pragma once

#include <string>
#include <vector>

namespace Vantor {

struct LoadTask {
    std::string Name;
    /// Its weight among the others, 1 or more.
    int Size = 1;

    static int GetTotalSize(const std::vector<LoadTask>& tasks);
};

/// What a load has to do, and what it has done.
class LoadingSequence {
  public:
    explicit LoadingSequence(std::vector<LoadTask> tasks = {}) : _tasks(std::move(tasks)) {}

    void AddTask(LoadTask task) { _tasks.push_back(std::move(task)); }
    void AddTask(std::string name, int size) { AddTask({std::move(name), size}); }
    void CompleteTask(const std::string& name);

    bool IsLoading() const { return !_tasks.empty(); }
    int RemainingTasks() const { return static_cast<int>(_tasks.size()); }
    std::vector<std::string> GetRemainingTasks() const;
    std::string GetCurrentTaskName() const { return IsLoading() ? _tasks.front().Name : std::string(); }
    int GetCurrentTaskSize() const { return IsLoading() ? _tasks.front().Size : 0; }
    // By size, from 0 to 1. What remains counts as 1 again when nothing does.
    float GetCompletedPercentage() const;
    float GetRemainingPercentage() const { return IsLoading() ? 1 - GetCompletedPercentage() : 1; }

  private:
    std::vector<LoadTask> _tasks, _completedTasks;
};

}  // namespace Vantor
