/*
 * Gathers a model's settings along a chain of files, each naming the next in Like. Load starts
 * with empty settings and merges every file into them, nearest first, so what is already set wins
 * over what comes later. One unreadable file makes the whole result none.
 */
#include "engine/model/model_settings.h"

#include <algorithm>

namespace Engine {
namespace {

void Inherit(std::string& own, const std::string& other) {
    if (own.empty()) own = other;
}

template <class T>
void Inherit(OrderedMap<std::string, T>& own, const OrderedMap<std::string, T>& other) {
    // Entries are taken whole: a motion list under a name that is already there stays as it is,
    // without the other's motions.
    for (const auto& [name, value] : other) own.try_emplace(name, value);
}

// Like is left out, since Load follows it itself.
void Inherit(ModelSettings& own, const ModelSettings& other) {
    Inherit(own.Figure, other.Figure);
    Inherit(own.Physics, other.Physics);
    Inherit(own.Pose, other.Pose);
    Inherit(own.Textures, other.Textures);
    Inherit(own.Colors, other.Colors);
    Inherit(own.Parameters, other.Parameters);
    Inherit(own.PartOpacities, other.PartOpacities);
    Inherit(own.Blinks, other.Blinks);
    Inherit(own.ExpressionsYieldTo, other.ExpressionsYieldTo);
    Inherit(own.Expressions, other.Expressions);
    Inherit(own.Motions, other.Motions);
}

}  // namespace

std::optional<ModelSettings> ModelSettings::Load(const std::string& folder, const std::string& file) {
    ModelSettings all;
    std::vector<std::string> seen;
    for (std::string next = file; !next.empty();) {
        // Without this, two files that name each other would be loaded for ever.
        if (std::ranges::count(seen, next)) {
            LogErrorOnce("The model's settings \"" + folder + next + "\" are like themselves");
            return std::nullopt;
        }
        const auto settings = LoadModelFile<ModelSettings>(folder + next);
        if (!settings) return std::nullopt;
        Inherit(all, *settings);
        // Notes the file just merged and moves on to the one it is like, in one step.
        seen.push_back(std::exchange(next, settings->Like));
    }
    return all;
}

}  // namespace Engine
