/*
 * Finds the number of a named layer in a text resource and tests an object's layer against a mask.
 * An unknown name gives -1, which becomes an empty bit.
 */
#include "framework/util/objects/layer_mask_helper.h"

#include <vector>

#include "engine/core/scene_object.h"
#include "engine/resources/resources.h"
#include "framework/util/text/string_extensions.h"

namespace LayerMaskHelper {
namespace {

/// The text resource "Layers" has a line for each layer, from number 0 on.
struct LayerNames {
    LayerNames() {
        if (auto text = Engine::LoadResource<Engine::TextAsset>("Layers"))
            Names = Vantor::StringExtensions::SplitSafe(text->Text, "\n");
    }
    int Find(std::string_view name) const {
        // A mask has 32 bits, so later lines are not searched. Of two equal names the first wins.
        for (std::size_t i = 0; i < Names.size() && i < 32; ++i)
            if (Names[i] == name && !name.empty()) return static_cast<int>(i);
        return -1;
    }
    std::vector<std::string> Names;
};

}  // namespace

Layer::Layer(std::string_view name) : Layer(Engine::RunState<LayerNames>().Find(name)) {}

bool Contains(int mask, const Engine::Ref<Engine::SceneObject>& object) { return Contains(mask, object->Layer()); }

}  // namespace LayerMaskHelper
