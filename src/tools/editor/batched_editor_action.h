#pragma once

#include <functional>
#include <memory>

#include "engine/core/callback.h"
#include "tools/editor/path_util.h"

namespace Vantor {

class IEditorAction {
  public:
    virtual ~IEditorAction() = default;
    virtual const PathUtil& SourceFile() const = 0;
    virtual const std::string& ID() const = 0;
    virtual bool Process() = 0;
};

/// Collects actions for an editor to work through. The game never does.
class BatchedEditorAction {
  public:
    enum class ProcessingType { LoadingBar, Timesliced };
    using Actions = std::vector<std::shared_ptr<IEditorAction>>;
    using Processor = std::function<void(IEditorAction& action, const Actions& remaining)>;

    static constexpr int ShowLoadingBarWhenNumOfActions = 1;

    /// A slice below 2 milliseconds becomes 15.
    BatchedEditorAction(std::string batchName, Processor processor, ProcessingType type, int timeSliceMilliseconds)
        : Type(type),
          BatchName(std::move(batchName)),
          _processor(std::move(processor)),
          _timeSliceMSIntervals(timeSliceMilliseconds < 2 ? 15 : timeSliceMilliseconds) {}

    /// One that is queued already is reported.
    void AddEditorAction(std::shared_ptr<IEditorAction> action);
    const Actions& ProcessingTasks() const { return _processingTasks; }
    int TimeSliceMSIntervals() const { return _timeSliceMSIntervals; }
    float RealTimeSliceMSIntervals() const { return static_cast<float>(_timeSliceMSIntervals) * 0.1f; }

    ProcessingType Type;
    std::string BatchName;
    Engine::CallbackList<void(const PathUtil&)> OnComplete;
    Engine::CallbackList<void()> OnCompleteAll;

  private:
    Processor _processor;
    Actions _processingTasks;
    int _timeSliceMSIntervals;
};

}  // namespace Vantor
