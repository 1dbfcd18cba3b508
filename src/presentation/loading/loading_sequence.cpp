/*
 * Keeps a load as two lists, tasks still open and tasks done, and derives progress from their
 * summed sizes. Completing a task moves it from the first list to the second. A task added later
 * enlarges the whole, so the share can fall. A name that cannot be completed is logged and changes
 * nothing.
 */
#include "presentation/loading/loading_sequence.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "framework/core/log.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {

int LoadTask::GetTotalSize(const std::vector<LoadTask>& tasks) {
    int total = 0;
    for (const LoadTask& task : tasks) {
        if (task.Size <= 0) Log::ErrorOnce("Loading", "Task size was not 1 or more: " + task.Name);
        total += task.Size;
    }
    return total;
}

void LoadingSequence::CompleteTask(const std::string& name) {
    auto isNamed = [&](const LoadTask& task) { return StringExtensions::EqualsInvariant(task.Name, name); };
    // The finished tasks are searched first, so a repeated completion gets its own message even
    // when nothing is left open.
    if (std::ranges::any_of(_completedTasks, isNamed)) return Log::Error("Loading", "Already completed task: " + name);
    if (_tasks.empty()) return Log::Error("Loading", "There are no tasks to complete. Received task: " + name);
    auto task = std::ranges::find_if(_tasks, isNamed);
    if (task == _tasks.end())
        return Log::Error("Loading", fmt::format("No task exists with the name: {}'! Remaining tasks are\n:{}", name,
                                                 fmt::join(GetRemainingTasks(), "\n")));
    // The entry is moved out before it is erased, since erasing makes the iterator invalid.
    _completedTasks.push_back(std::move(*task));
    _tasks.erase(task);
}

std::vector<std::string> LoadingSequence::GetRemainingTasks() const {
    std::vector<std::string> names;
    for (const LoadTask& task : _tasks) names.push_back(task.Name);
    return names;
}

float LoadingSequence::GetCompletedPercentage() const {
    const int completed = LoadTask::GetTotalSize(_completedTasks), all = completed + LoadTask::GetTotalSize(_tasks);
    // With sizes 1 and 3 and the larger one done, this is 3 / 4 = 0.75. Without tasks it is 0,
    // which avoids a division by zero.
    return all > 0 ? static_cast<float>(completed) / all : 0;
}

}  // namespace Vantor
