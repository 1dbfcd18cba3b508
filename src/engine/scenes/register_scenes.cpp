#include "engine/scenes/register_scenes.h"

#include <stdexcept>
#include <string>
#include <unordered_map>

#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "engine/scenes/scene_reader.h"
#include "engine/scenes/template.h"
#include "engine/types/type_builder.h"

namespace Engine {
namespace {

/// By their paths, also while they are being read: a template may refer to itself.
struct KnownTemplates {
    std::unordered_map<std::string, std::shared_ptr<Template>> ByPath;
};

std::shared_ptr<Template> ReadTemplate(const ResourceFile& file) {
    std::shared_ptr<Template>& known = RunState<KnownTemplates>().ByPath[file.Path];
    if (known) return known;
    Scene own(file.Name(), file.Path);
    SceneReader reader(JsonDocument(file.Read(), file.File), own);
    if (reader.MakeObjects() && own.Roots().size() == 1) {
        known = std::make_shared<Template>(own.Roots()[0]->GameObject());
        std::shared_ptr<Template> made = known;
        reader.ReadValues();
        reader.LogErrors();
        Application::Current().Scenes.Move(*made->Original, *Application::Current().Scenes.Store());
        return made;
    }
    reader.LogErrors();
    Scenes::Empty(own);
    throw std::runtime_error("a template has exactly one object at its top");
}

}  // namespace

void RegisterScenes() {
    Register<SceneObject, Transform, RectTransform>();
    RunState<Resources>().AddLoader<Template>({".json"}, ReadTemplate);
}

}  // namespace Engine
