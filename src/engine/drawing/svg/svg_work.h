#pragma once

#include <cstdint>
#include <functional>
#include <future>
#include <vector>

namespace Engine {

/// The SVG pictures that are being rendered beside the main thread, and what the picture that is being drawn lacks.
class SvgWork {
  public:
    /// Without `renders` only what is rendered already is shown, and nothing is missed.
    void BeginPicture(bool renders);
    /// Counts the pictures that were begun.
    std::uint64_t Picture() const { return _picture; }
    bool Renders() const { return _renders; }
    void Lack() { _isAnyLacking = _renders; }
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
    bool _renders = true, _isAnyLacking = false;
};

}  // namespace Engine
