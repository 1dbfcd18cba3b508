#include "tools/editor/register_editor.h"

#include "engine/types/type_builder.h"
#include "tools/editor/file_post_processors.h"
#include "tools/editor/script_dialogue_post_processor.h"

namespace Tovrik::Wrenfold {

void RegisterEditor() {
    using namespace Vantor;
    Engine::Register<BinaryPostProcessor, CSVPostProcessor, JsonPostProcessor, MeshFramePostProcessor, PNGPostProcessor,
                     ScenePostProcessor, TxtPostProcessor, EngineAssetPostProcessor, ScriptDialoguePostProcessor>();
}

}  // namespace Tovrik::Wrenfold
