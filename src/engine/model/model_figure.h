#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/maths/color.h"
#include "engine/maths/vector.h"

namespace Engine {

/// What a layered model is made of, as its file says it. All is in the coordinates of its drawings: y points down, and
/// turns go clockwise. A star in a name stands for both sides; what is written is the left one. See docs/child.md.
struct ModelFigure {
    /// What one parameter does. Each list is empty, or has a value for each of `At`; beyond the ends the last holds.
    struct Move {
        std::string By;
        std::vector<float> At{0, 1};
        // Those of several moves add up,
        std::vector<float> X, Y, Turn;
        // and these multiply.
        std::vector<float> Width, Height, Opacity;
        std::vector<Color> Tint;
        /// The right side goes the other way, as it does for a parameter with a star.
        bool Mirrored = false;
        /// Parameters that hold it at rest, as far as one of them is 1: hands that grip a rope do not wave.
        std::vector<std::string> Unless;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("By", &Move::By)
                .Field("At", &Move::At)
                .Field("X", &Move::X)
                .Field("Y", &Move::Y)
                .Field("Turn", &Move::Turn)
                .Field("Width", &Move::Width)
                .Field("Height", &Move::Height)
                .Field("Opacity", &Move::Opacity)
                .Field("Tint", &Move::Tint)
                .Field("Mirrored", &Move::Mirrored)
                .Field("Unless", &Move::Unless);
        }
    };

    /// Carries layers and other joints, and hands its opacity and tint on to them.
    struct Joint {
        /// The joint that it rides on, which stands before it; or none.
        std::string On;
        /// Without one: the origin for a joint, the picture's own for a layer.
        std::optional<Vector2> Pivot;
        /// Shows and hides with all of this name.
        std::string Part;
        std::vector<Move> Moves;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("On", &Joint::On)
                .Field("Pivot", &Joint::Pivot)
                .Field("Part", &Joint::Part)
                .Field("Moves", &Joint::Moves);
        }
    };

    struct Layer : Joint {
        /// A texture slot and a group of the drawing in it: "body#head". On both sides, one without a star is mirrored.
        std::string Picture;
        /// One of the settings' colours, as its tint.
        std::string Color;
        /// Not every drawing for that slot has the group.
        bool Optional = false;

        template <class Type>
        static void Describe(Type& type) {
            Joint::Describe(type);
            type.Field("Picture", &Layer::Picture).Field("Color", &Layer::Color).Field("Optional", &Layer::Optional);
        }
    };

    struct HitArea {
        std::string On;
        Rect Area;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("On", &HitArea::On).Field("Area", &HitArea::Area);
        }
    };

    /// What is fitted to the height of the element that shows it.
    Rect Area{-50, -50, 100, 100};
    /// A pointer here is looked at straight.
    Vector2 LooksFrom;
    /// The parameters that do not rest at 0, and those that no move uses.
    OrderedMap<std::string, float> Rest;
    /// Parameters that go from 0 to 1 and back by themselves, once in so many seconds.
    OrderedMap<std::string, float> Cycles;
    OrderedMap<std::string, Joint> Joints;
    /// From the back to the front.
    std::vector<Layer> Layers;
    OrderedMap<std::string, HitArea> HitAreas;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Area", &ModelFigure::Area)
            .Field("LooksFrom", &ModelFigure::LooksFrom)
            .Field("Rest", &ModelFigure::Rest)
            .Field("Cycles", &ModelFigure::Cycles)
            .Field("Joints", &ModelFigure::Joints)
            .Field("Layers", &ModelFigure::Layers)
            .Field("HitAreas", &ModelFigure::HitAreas);
    }
};

}  // namespace Engine
