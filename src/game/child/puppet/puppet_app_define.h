#pragma once

#include <string_view>

/// What the code knows of the child's model.
struct PuppetAppDefine {
    // A motion gives way to one of a higher priority; a forced one also to the next forced one.
    static constexpr int PRIORITY_NONE = 0, PRIORITY_IDLE = 1, PRIORITY_NORMAL = 2, PRIORITY_FORCE = 3;

    static constexpr float VIEW_MIN_SCALE = 0.8f, VIEW_MAX_SCALE = 2;

    static constexpr std::string_view EXPRESSION_NORMAL = "F00.exp.json";
    static constexpr std::string_view EXPRESSION_SAD = "F01.exp.json";
    static constexpr std::string_view EXPRESSION_HAPPY = "F02.exp.json";
    static constexpr std::string_view EXPRESSION_UNHAPPY = "F03.exp.json";
    static constexpr std::string_view EXPRESSION_ANGRY = "F04.exp.json";
    static constexpr std::string_view EXPRESSION_DROWSEY = "F05.exp.json";

    static constexpr std::string_view MOTION_GROUP_IDLE = "IDLE";
    static constexpr std::string_view MOTION_GROUP_SHAKE_HEAD = "SHAKE_HEAD";
    static constexpr std::string_view MOTION_GROUP_YAWN = "YAWN";
    static constexpr std::string_view MOTION_GROUP_HAPPY = "HAPPY";
    static constexpr std::string_view MOTION_GROUP_SAD = "SAD";
    static constexpr std::string_view MOTION_GROUP_SHAME = "SHAME";
    static constexpr std::string_view MOTION_GROUP_EATING = "EATING";
    static constexpr std::string_view MOTION_GROUP_RUFFLE = "RUFFLE";
    static constexpr std::string_view MOTION_GROUP_THINKING = "THINKING";

    static constexpr std::string_view HIT_AREA_HEAD = "head", HIT_AREA_BODY = "body";

    // For whoever hunts a fault: `Engine::RunState<PuppetAppDefine>().DEBUG_LOG = true`.
    bool DEBUG_LOG = false, DEBUG_TOUCH_LOG = false, DEBUG_DRAW_HIT_AREA = false;
};
