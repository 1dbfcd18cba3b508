#pragma once

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/drawing/painting/scaling.h"

namespace Engine {

/// Textures in the sizes in which they are shown, so that a frame only has to copy them.
class ScaledTextures {
  public:
    std::shared_ptr<const Texture> Of(const Texture& texture, const Scaling& scaling);
    /// Drops what the last frame did not ask for.
    void NextFrame();

  private:
    struct Kept {
        Scaling How;
        std::shared_ptr<const Texture> Pixels;
        bool IsUsed;
    };

    std::unordered_map<std::uint64_t, std::vector<Kept>> _byRevision;
};

}  // namespace Engine
