#include "engine/drawing/painting/scaled_textures.h"

#include <algorithm>

#include "engine/drawing/texture.h"

namespace Engine {

std::shared_ptr<const Texture> ScaledTextures::Of(const Texture& texture, const Scaling& scaling) {
    std::vector<Kept>& sizes = _byRevision[texture.Revision()];
    const auto found = std::ranges::find(sizes, scaling, &Kept::How);
    Kept& kept = found != sizes.end() ? *found : sizes.emplace_back(Kept{scaling, Scaled(texture, scaling), true});
    kept.IsUsed = true;
    return kept.Pixels;
}

void ScaledTextures::NextFrame() {
    for (auto& [revision, sizes] : _byRevision) {
        std::erase_if(sizes, [](const Kept& kept) { return !kept.IsUsed; });
        for (Kept& kept : sizes) kept.IsUsed = false;
    }
    std::erase_if(_byRevision, [](const auto& entry) { return entry.second.empty(); });
}

}  // namespace Engine
