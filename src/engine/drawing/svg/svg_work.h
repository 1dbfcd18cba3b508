#pragma once

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <functional>
#include <future>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/maths/vector.h"

namespace Engine {

class Texture;

/// An SVG picture in one size.
struct SvgRendering {
    /// In pixels. The texture has fewer where the drawings are too large for the memory.
    Vector2 Size;
    /// The texture's pixels, in screens.
    double Screens = 0;
    bool IsFinished = false;
    /// None until it is finished, and again once its memory was needed.
    std::shared_ptr<const Texture> Pixels;
    /// The last `SvgWork::Picture` that had it.
    std::uint64_t LastPicture = 0;
};

/// Renders SVG pictures beside the main thread, knows what the picture that is being drawn lacks, and keeps the memory
/// of those that nobody sees within bounds.
class SvgWork {
  public:
    ~SvgWork();

    void BeginPicture();
    /// Counts the pictures that were begun.
    std::uint64_t Picture() const { return _picture; }
    void Lack() { _isAnyLacking = true; }
    bool IsAnyLacking() const { return _isAnyLacking; }

    /// `render` gets a clear texture on another thread. What it throws is logged.
    std::shared_ptr<SvgRendering> Start(Vector2 size, int width, int height, std::function<void(Texture&)> render);
    /// Pixels of the window; a small one counts for more.
    static double PixelsOfScreen();
    /// How many screens would be filled by all that is seen or on its way there. What was made before the window shrank
    /// counts by the size that it had then: it is about to go.
    double ScreensInUse() const;
    /// Other work, which goes before all renderings that have not begun.
    std::future<void> StartFirst(std::function<void()> work);
    /// Finishes the renderings whose pixels are there; false when there is none.
    bool TakeFinished();
    /// False when there was nothing to wait for.
    bool WaitForAll();

    /// Of the renderings that this picture did not have, those seen last keep their pixels: so many in all.
    void KeepUnseen(std::int64_t pixels);

  private:
    struct Job {
        std::weak_ptr<SvgRendering> For;
        double Screens;
        std::future<void> End;
        /// The worker's until the end.
        std::shared_ptr<Texture> Pixels;
    };

    enum class Turn { First, Last };
    std::future<void> Queue(std::function<void()> work, Turn turn);
    void Work();
    void Finish(Job& job);

    std::vector<std::unique_ptr<Job>> _jobs;
    std::vector<std::weak_ptr<SvgRendering>> _finished;
    bool _hasGrown = false;
    std::uint64_t _picture = 0;
    bool _isAnyLacking = false;

    std::vector<std::thread> _workers;
    /// For the two members that follow.
    std::mutex _lock;
    std::deque<std::packaged_task<void()>> _waiting;
    bool _isEnding = false;
    std::condition_variable _wake;
};

}  // namespace Engine
