/*
 * Holds a colour as four floats, with exact comparison and a few constants.
 */
#pragma once

namespace Engine {

/// Straight (not premultiplied) colour, each part 0 to 1.
struct Color {
    float R = 0, G = 0, B = 0, A = 0;

    friend constexpr bool operator==(Color, Color) = default;
    // Tints part by part: white changes nothing, and two alphas of 0.5 give 0.25.
    friend constexpr Color operator*(Color a, Color b) { return {a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A}; }
    constexpr Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }

    static constexpr Color White() { return {1, 1, 1, 1}; }
    static constexpr Color Black() { return {0, 0, 0, 1}; }
    static constexpr Color Clear() { return {0, 0, 0, 0}; }
};

}  // namespace Engine
