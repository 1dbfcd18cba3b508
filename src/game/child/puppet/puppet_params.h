#pragma once

#include <string_view>

namespace Tovrik::Wrenfold {

/// Parameters of the first model. For dirt and body today's models go by `PuppetDictionaryMapping`.
struct PuppetParams {
    static constexpr std::string_view HEAD_ANGLE_X = "PARAM_ANGLE_X";
    static constexpr std::string_view HEAD_ANGLE_Y = "PARAM_ANGLE_Y";
    static constexpr std::string_view HEAD_ANGLE_Z = "PARAM_ANGLE_Z";
    static constexpr std::string_view EYE_LEFT_OPEN = "PARAM_EYE_L_OPEN";
    static constexpr std::string_view EYE_LEFT_SMILE = "PARAM_EYE_L_SMILE";
    static constexpr std::string_view EYE_RIGHT_OPEN = "PARAM_EYE_R_OPEN";
    static constexpr std::string_view EYE_RIGHT_SMILE = "PARAM_EYE_R_SMILE";
    static constexpr std::string_view MUD_FACE_LEFT = "PARAM_MUDLEFT";
    static constexpr std::string_view MUD_FACE_RIGHT = "PARAM_MUDRIGHT";
    static constexpr std::string_view MUD_FACE_FOREHEAD = "PARAM_MUDTOP";
    static constexpr std::string_view MUD_BODY = "PARAM_MudBODY";
    static constexpr std::string_view BODY_HIDE = "PARAM_hideBODY";
};

struct PuppetLimits {
    static constexpr float HEAD_MIN_ANGLE = -30, HEAD_MAX_ANGLE = 30;
    static constexpr float EYE_LEFT_OPEN_MIN = 0, EYE_LEFT_OPEN_MAX = 1.5f;
    static constexpr float EYE_LEFT_SMILE_MIN = 0, EYE_LEFT_SMILE_MAX = 1;
    static constexpr float EYE_RIGHT_OPEN_MIN = 0, EYE_RIGHT_OPEN_MAX = 1.5f;
    static constexpr float EYE_RIGHT_SMILE_MIN = 0, EYE_RIGHT_SMILE_MAX = 1;
};

namespace Model {

struct PuppetProperty {
    /// While it is true, the child's face changes only when somebody sets "Mood".
    static constexpr std::string_view IsExpressionLocked = "Live2D/IsExpressionLocked";
};

/// A set of bits.
enum class ChildPuppetParameters {
    PARAM_MUDLEFT = 1,
    PARAM_MUDRIGHT = 2,
    PARAM_MUDTOP = 4,
    PARAM_MudBODY = 8,
    PARAM_hideBODY = 16,
};

}  // namespace Model
}  // namespace Tovrik::Wrenfold
