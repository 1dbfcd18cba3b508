/*
 * Runs one load at a time as a task that spans frames. Adding a task to a sequence starts the run
 * if none is going; the run then polls the sequence, passes its progress to the view and drops the
 * sequence when nothing remains. Whoever does the loading reports only by task name, so the
 * sequence is the state shared by both sides.
 */
#include "presentation/loading/loading_service.h"

#include <fmt/ranges.h>

#include "engine/core/application.h"
#include "framework/core/refuse.h"

namespace Vantor {

bool LoadingService::Start(const std::vector<LoadTask>& tasks, Engine::Ref<IloadingView> view) {
    // A start that is refused leaves the running sequence its view.
    if (!Instance()->HasSequence()) Instance()->_view = view;
    // The view has to be set by now, because adding the first task starts the run that reads it.
    return Instance()->StartNewSequence(tasks);
}

bool LoadingService::StartNewSequence(const std::vector<LoadTask>& tasks) {
    if (HasSequence()) return Refuse("Loading", "Loading sequence has already started");
    _loadingSequence.emplace();
    // With an empty list the sequence exists but nothing runs until a task is added, and further
    // starts are refused meanwhile.
    for (const LoadTask& task : tasks) AddTask(task);
    return true;
}

void LoadingService::AddTask(LoadTask task) {
    if (!HasSequence()) return Log::Error("Loading", "There is no loading sequence for the task: " + task.Name);
    _loadingSequence->AddTask(std::move(task));
    // A run that is still closing the last view picks up the new sequence in its own loop, so a
    // second one must not start beside it.
    if (!IsRunning()) _run = StartTask(Run());
}

void LoadingService::CompleteTask(const std::string& name) {
    // Without a sequence, an empty temporary one takes the call and logs the error.
    if (HasSequence()) _loadingSequence->CompleteTask(name);
    else LoadingSequence().CompleteTask(name);
}

float LoadingService::GetProgress() {
    // With 1 of 2 done this is 0.5; adding a task of size 2 makes the share 0.25, but 0.5 is kept.
    if (HasSequence()) _currentPercentage = std::max(_currentPercentage, _loadingSequence->GetCompletedPercentage());
    return _currentPercentage;
}

bool LoadingService::IncrementTimer() {
    _timer += Engine::Application::Current().Clock.DeltaTime();
    return _timer < TimeoutLimit;
}

std::string LoadingService::RemainingTaskNames() const {
    return fmt::to_string(fmt::join(_loadingSequence->GetRemainingTasks(), "\n"));
}

Engine::Task LoadingService::Run() {
    // The next sequence may begin while the view of the last is still going.
    while (HasSequence()) {
        // Held locally, because a new start during the closing may replace the member, and the
        // view that was opened must be the one closed.
        Engine::Ref<IloadingView> view = _view;
        if (view) co_await view->Begin();
        co_await RunLoadingSequence();
        if (view) co_await view->Finish();
    }
}

Engine::Task LoadingService::RunLoadingSequence() {
    constexpr float ReportEvery = 0.1f;
    // Reset after the view has opened, so its fade does not count towards the time limit.
    ResetValues();
    bool wasLate = false;
    while (_loadingSequence->IsLoading()) {
        const float progress = GetProgress();
        if (_view) _view->Progress(progress);
        // This happens, for instance, when only tasks of size 0 remain; they are dropped with the
        // sequence.
        if (progress >= 1) {
            Log::Error("Loading", "Loading is completing, yet it had remaining tasks\n: " + RemainingTaskNames());
            break;
        }
        for (const float nextReport = _timer + ReportEvery; _timer < nextReport;) {
            co_await Engine::NextFrame();
            // Passing the limit is logged once per run of the sequence, and the load goes on.
            if (!IncrementTimer() && !std::exchange(wasLate, true))
                Log::ErrorOnce(
                    "Loading", "LoadingTime",
                    "Loading Timeout - this is taking a very long time, remaining tasks are: " + RemainingTaskNames());
        }
    }
    // The loop ends without reporting the last completion, so the full share is sent here.
    if (_view) _view->Progress(1);
    _loadingSequence.reset();
    ResetValues();
}

}  // namespace Vantor
