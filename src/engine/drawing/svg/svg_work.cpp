#include "engine/drawing/svg/svg_work.h"

#include "engine/core/log.h"

namespace Engine {

void SvgWork::BeginPicture() {
    ++_picture;
    _isAnyLacking = false;
}

std::shared_future<void> SvgWork::Start(std::function<void()> render) {
    return _jobs.emplace_back(std::async(std::launch::async, std::move(render)));
}

bool SvgWork::IsFinished(const std::shared_future<void>& job) {
    return job.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

bool SvgWork::TakeFinished() {
    return 0 < std::erase_if(_jobs, [](const std::shared_future<void>& job) {
               if (!IsFinished(job)) return false;
               try {
                   job.get();
               } catch (const std::exception& error) {
                   LogError(std::string("An SVG picture could not be rendered: ") + error.what());
               }
               return true;
           });
}

bool SvgWork::WaitForAll() {
    for (const auto& job : _jobs) job.wait();
    return TakeFinished();
}

}  // namespace Engine
