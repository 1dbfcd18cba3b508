#pragma once

#include <memory>
#include <string>

#include "engine/core/runtime.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/texture.h"

namespace Engine {

/// A small frame to draw in and to look at.
struct Easel {
    Engine::Runtime Runtime;
    Engine::Renderer Renderer;
    std::shared_ptr<Texture> Picture;

    explicit Easel(int width = 40, int height = 30) : Picture(std::make_shared<Texture>(width, height)) { Begin(); }

    /// A frame on white.
    void Begin() {
        Renderer.Begin(Picture->Width(), Picture->Height());
        Renderer.Draw({}, {0, 0, float(Picture->Width()), float(Picture->Height())}, {});
    }
    bool End() { return Renderer.End(Picture); }

    /// 0xRRGGBB, counted from the lower left.
    std::uint32_t At(int x, int y) const { return Picture->Row(Picture->Height() - 1 - y)[x] & 0xffffff; }
};

inline std::shared_ptr<Texture> Plain(int width, int height, std::uint32_t pixel) {
    auto texture = std::make_shared<Texture>(width, height);
    std::fill_n(texture->Pixels(), width * height, pixel);
    texture->Changed();
    return texture;
}

}  // namespace Engine
