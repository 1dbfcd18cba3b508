/*
 * Registers the animator and animation components and adds loaders that turn JSON files into clips
 * and controllers.
 */
#include "engine/motion/register_motion.h"

#include "engine/core/log.h"
#include "engine/motion/animation.h"
#include "engine/motion/animator.h"
#include "engine/resources/record_loader.h"

namespace Engine {

void RegisterMotion() {
    Register<Animator, Animation>();
    RunState<Resources>().AddLoader<AnimationClip>(
        {".json"}, [](const ResourceFile& file) { return std::make_shared<AnimationClip>(file.Read(), file.File); });
    RunState<Resources>().AddLoader<AnimatorController>({".json"}, [](const ResourceFile& file) {
        auto controller = std::make_shared<AnimatorController>();
        // Unreadable data or an unknown member gives a null controller. Problems found in one that
        // was read are only logged, and it is returned all the same.
        if (!FromJson(JsonDocument(file.Read(), file.File), *controller, UnknownMembers::Errors)) controller = nullptr;
        if (controller)
            for (const std::string& problem : controller->Problems()) LogError(file.File + ": " + problem);
        return controller;
    });
}

}  // namespace Engine
