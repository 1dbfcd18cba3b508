/*
 * Makes the model's components and file types known to the engine, so that scenes and resources
 * can use them.
 */
#include "engine/model/register_model.h"

#include "engine/model/model_animator.h"
#include "engine/model/model_motion.h"
#include "engine/model/model_view.h"
#include "engine/resources/record_loader.h"

namespace Engine {

void RegisterModel() {
    Register<ModelView, ModelHitArea>();
    AddRecordLoader<ModelSettings>();
    AddRecordLoader<ModelFigure>();
    AddRecordLoader<ModelExpression>();
    AddRecordLoader<ModelPhysics>();
    AddRecordLoader<ModelPose>();
    RunState<Resources>().AddLoader<ModelMotion>({".motion"}, [](const ResourceFile& file) {
        auto motion = std::make_shared<ModelMotion>(ModelMotion::Parse(file.Read()));
        // Parse sees only the text, so the path is added here; MotionPlayer names it when a
        // parameter is unknown.
        motion->Path = file.Path;
        return motion;
    });
}

}  // namespace Engine
