#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/log_once.h"
#include "engine/core/ordered_map.h"
#include "engine/maths/color.h"
#include "engine/resources/resources.h"

namespace Engine {

/// Which files make up a layered model. They are named without ending, from the folder of the settings.
struct ModelSettings {
    struct Expression {
        std::string File;
        /// How much of it shows: related moods share a file.
        float Weight = 1;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("File", &Expression::File).Field("Weight", &Expression::Weight);
        }
    };

    struct Motion {
        std::string File, Sound;
        /// In seconds. It fades out after its last frame, or when the next one begins.
        float FadeIn = 0.3f, FadeOut = 0.5f;
        float Speed = 1;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("File", &Motion::File)
                .Field("Sound", &Motion::Sound)
                .Field("FadeIn", &Motion::FadeIn)
                .Field("FadeOut", &Motion::FadeOut)
                .Field("Speed", &Motion::Speed);
        }
    };

    /// Other settings, which hold wherever these are silent.
    std::string Like;
    std::string Figure, Physics, Pose;
    /// The slots by name, in the order of their numbers, each with the drawing that it begins with or none.
    OrderedMap<std::string, std::string> Textures;
    OrderedMap<std::string, Color> Colors;
    /// Where parameters rest, if not as the figure says.
    OrderedMap<std::string, float> Parameters;
    OrderedMap<std::string, float> PartOpacities;
    /// The parameter that is 0 for closed eyes.
    std::string Blinks;
    /// As far as a motion raises this parameter, the expression gives way to it.
    std::string ExpressionsYieldTo;
    OrderedMap<std::string, Expression> Expressions;
    OrderedMap<std::string, std::vector<Motion>> Motions;

    /// With all that they are like. None, and reported, when one of these files is missing or damaged.
    static std::optional<ModelSettings> Load(const std::string& folder, const std::string& file);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Like", &ModelSettings::Like)
            .Field("Figure", &ModelSettings::Figure)
            .Field("Physics", &ModelSettings::Physics)
            .Field("Pose", &ModelSettings::Pose)
            .Field("Textures", &ModelSettings::Textures)
            .Field("Colors", &ModelSettings::Colors)
            .Field("Parameters", &ModelSettings::Parameters)
            .Field("PartOpacities", &ModelSettings::PartOpacities)
            .Field("Blinks", &ModelSettings::Blinks)
            .Field("ExpressionsYieldTo", &ModelSettings::ExpressionsYieldTo)
            .Field("Expressions", &ModelSettings::Expressions)
            .Field("Motions", &ModelSettings::Motions);
    }
};

/// None, and reported once, when it is missing or damaged.
template <class T>
std::shared_ptr<T> LoadModelFile(const std::string& path) {
    std::shared_ptr<T> loaded = LoadResource<T>(path);
    if (!loaded) LogErrorOnce("The model's file \"" + path + "\" is missing or cannot be read");
    return loaded;
}

}  // namespace Engine
