#pragma once

#include "engine/maths/color.h"

namespace Engine {

class Material;
class Sprite;

enum class DrawType { Simple, Sliced, Filled };
enum class FillMethod { Horizontal, Vertical, Radial90, Radial180, Radial360 };

/// Which share of an area is painted, and from where it grows.
struct Fill {
    FillMethod Method = FillMethod::Radial360;
    /// Horizontal: left, right. Vertical: bottom, top. Radial90: the corners from the lower left clockwise. Radial180:
    /// the sides bottom, left, top, right. Radial360: the same as bottom, right, top, left.
    int Origin = 0;
    float Amount = 1;
    bool Clockwise = true;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("FillMethod", &Fill::Method)
            .Field("FillOrigin", &Fill::Origin)
            .Field("FillAmount", &Fill::Amount)
            .Field("FillClockwise", &Fill::Clockwise);
    }
    friend constexpr bool operator==(const Fill&, const Fill&) = default;
};

/// What an area is painted with.
struct Brush {
    /// None: plain colour.
    const Engine::Sprite* Sprite = nullptr;
    Color Tint = Color::White();
    /// Changes the colours, or none.
    const Engine::Material* Material = nullptr;
    /// The sprite's shape, all in the tint's colour.
    bool OnlyShape = false;
    /// The sprite was rendered for the size that it is shown in, or stands in until one is.
    bool IsMadeToSize = false;
    DrawType Type = DrawType::Simple;
    /// Sliced: how many units of the area one pixel of the sprite takes.
    float PixelSize = 1;
    /// Sliced: without it only the frame is painted.
    bool Center = true;
    /// Filled only.
    Engine::Fill Fill;
};

}  // namespace Engine
