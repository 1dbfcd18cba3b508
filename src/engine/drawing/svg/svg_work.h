#pragma once

#include <cstdint>
#include <functional>
#include <future>
#include <vector>

namespace Engine {

/// The SVG pictures that are being rendered beside the main thread, and what the picture that is being drawn lacks.
class SvgWork {
  public:
    void BeginPicture();
    /// Counts the pictures that were begun.
    std::uint64_t Picture() const { return _picture; }
    void Lack() { _isAnyLacking = true; }
    bool IsAnyLacking() const { return _isAnyLacking; }

    /// What `render` throws is logged.
    std::shared_future<void> Start(std::function<void()> render);
    static bool IsFinished(const std::shared_future<void>& job);
    /// Whether any has come to its end since the last call.
    bool TakeFinished();
    /// False when there was nothing to wait for.
    bool WaitForAll();

  private:
    std::vector<std::shared_future<void>> _jobs;
    std::uint64_t _picture = 0;
    bool _isAnyLacking = false;
};

}  // namespace Engine
