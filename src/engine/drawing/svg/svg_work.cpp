/*
 * Runs SVG painting and measuring on a few threads and keeps account of the memory that the
 * results take. `Start` queues a job, a worker fills its texture, and `TakeFinished` passes that
 * on to the rendering, from which `KeepUnseen` may take it again. The lock covers the queue and
 * the ending flag alone. Jobs, renderings and the picture count are used without it and so belong
 * to one thread; a job's texture changes hands through its future.
 */
#include "engine/drawing/svg/svg_work.h"

#include <algorithm>
#include <utility>

#include "engine/core/log.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/texture.h"

namespace Engine {
namespace {

/// One core is left to the game. A room has few large pictures, so more than four would only take memory.
std::size_t WorkerCount() { return std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1; }

}  // namespace

SvgWork::~SvgWork() {
    {
        const std::scoped_lock lock(_lock);
        // Set under the lock, so that a worker about to sleep cannot miss it. Work under way is
        // finished; what still waits is not begun.
        _isEnding = true;
    }
    _wake.notify_all();
    for (std::thread& worker : _workers) worker.join();
}

void SvgWork::BeginPicture() {
    ++_picture;
    _isAnyLacking = false;
}

std::shared_ptr<SvgRendering> SvgWork::Start(Vector2 size, int width, int height,
                                             std::function<void(Texture&)> render) {
    const double screens = double(width) * height / PixelsOfScreen();
    const auto rendering = std::make_shared<SvgRendering>(size, screens);
    // The worker keeps this bare pointer. The job lies on the heap so that it stays in place while
    // `_jobs` grows or shrinks.
    Job* job = _jobs.emplace_back(std::make_unique<Job>(rendering, screens)).get();
    // To clear the memory and to find the spans takes as long as painting a frame.
    auto work = [job, width, height, render = std::move(render)] {
        job->Pixels = std::make_shared<Texture>(width, height);
        render(*job->Pixels);
        job->Pixels->Spans();
    };
    job->End = Queue(std::move(work), Turn::Last);
    return rendering;
}

double SvgWork::PixelsOfScreen() {
    const Screen& window = Drawing::Current().Screen();
    // A window of 640 by 480 counts as 524288 pixels, and one without any area does not lead to a
    // division by zero.
    return std::max(double(window.Width()) * window.Height(), 512. * 1024);
}

double SvgWork::ScreensInUse() const {
    double screens = 0;
    for (const auto& job : _jobs) screens += job->Screens;
    for (const std::weak_ptr<SvgRendering>& finished : _finished) {
        const std::shared_ptr<SvgRendering> rendering = finished.lock();
        // During picture 10, those last seen in 9 count as well, as their turn in 10 may be still
        // to come.
        if (rendering && rendering->Pixels && rendering->LastPicture + 1 >= _picture) screens += rendering->Screens;
    }
    return screens;
}

std::future<void> SvgWork::StartFirst(std::function<void()> work) { return Queue(std::move(work), Turn::First); }

std::future<void> SvgWork::Queue(std::function<void()> work, Turn turn) {
    // The future would hold on to all that the work has captured.
    std::packaged_task<void()> task([work = std::move(work)]() mutable { std::exchange(work, nullptr)(); });
    std::future<void> end = task.get_future();
    // Threads start with the first work. Eight cores give four workers; an unknown number,
    // reported as 0, gives one.
    if (_workers.empty())
        for (std::size_t left = WorkerCount(); left > 0; --left) _workers.emplace_back(&SvgWork::Work, this);
    {
        const std::scoped_lock lock(_lock);
        // Each urgent work goes to the very front, so the latest of them runs first.
        _waiting.insert(turn == Turn::First ? _waiting.begin() : _waiting.end(), std::move(task));
    }
    _wake.notify_one();
    return end;
}

void SvgWork::Work() {
    // The lock is held except while a task runs, and the loop's step takes it again. What a task
    // throws goes into its future and does not end the thread.
    for (std::unique_lock lock(_lock);; lock.lock()) {
        _wake.wait(lock, [this] { return _isEnding || !_waiting.empty(); });
        if (_isEnding) return;
        std::packaged_task<void()> task = std::move(_waiting.front());
        _waiting.pop_front();
        lock.unlock();
        task();
    }
}

bool SvgWork::TakeFinished() {
    return 0 < std::erase_if(_jobs, [this](const std::unique_ptr<Job>& job) {
               // A wait of zero only asks. The job's texture is not touched before its future is
               // ready.
               if (job->End.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
               Finish(*job);
               return true;
           });
}

void SvgWork::Finish(Job& job) {
    try {
        // Throws again what the worker threw. A texture made before that is still handed over; the
        // placeholder is for when there is none.
        job.End.get();
    } catch (const std::exception& error) {
        LogError(std::string("An SVG picture could not be rendered: ") + error.what());
    }
    const std::shared_ptr<SvgRendering> rendering = job.For.lock();
    // Its picture has let go of it, so nobody wants the pixels.
    if (!rendering) return;
    rendering->IsFinished = true;
    rendering->Pixels = job.Pixels ? std::move(job.Pixels) : Texture::Placeholder();
    // Counts as seen now, so `KeepUnseen` spares it in this picture.
    rendering->LastPicture = _picture;
    _finished.push_back(rendering);
    _hasGrown = true;
}

bool SvgWork::WaitForAll() {
    for (const auto& job : _jobs) job->End.wait();
    return TakeFinished();
}

void SvgWork::KeepUnseen(std::int64_t pixels) {
    // Without new pixels since the last call there is nothing to sort out.
    if (!std::exchange(_hasGrown, false)) return;
    std::vector<std::shared_ptr<SvgRendering>> unseen;
    std::erase_if(_finished, [&](const std::weak_ptr<SvgRendering>& finished) {
        const std::shared_ptr<SvgRendering> rendering = finished.lock();
        if (!rendering || !rendering->Pixels) return true;
        if (rendering->LastPicture < _picture) unseen.push_back(rendering);
        return false;
    });
    // With 100 pixels to spend and sizes 60, 50 and 30, last seen first, 60 stays, 50 goes and 30
    // stays.
    std::ranges::stable_sort(unseen, std::greater(), &SvgRendering::LastPicture);
    for (const auto& rendering : unseen) {
        const std::int64_t size = std::int64_t(rendering->Pixels->Width()) * rendering->Pixels->Height();
        // What is too large for the rest leaves it to smaller ones.
        if (size <= pixels) pixels -= size;
        else rendering->Pixels = nullptr;
    }
}

}  // namespace Engine
