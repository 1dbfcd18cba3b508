#pragma once

#include "engine/maths/quaternion.h"

namespace Vantor {

struct Preferences {
    /// The title word that the keys of saved games start with.
    static constexpr const char* GamePrefix = "Hollinby";
};

namespace Utils {

/// Layers, tags and messages that every scene has.
struct Constants {
    static constexpr int LAYER_DEFAULT = 0;
    static constexpr int LAYER_WATER = 4;
    static constexpr const char* TAG_UNTAGGED = "Untagged";
    static constexpr const char* TAG_RESPAWN = "Respawn";
    static constexpr const char* TAG_FINISH = "Finish";
    static constexpr const char* TAG_EDITORONLY = "EditorOnly";
    static constexpr const char* TAG_MAINCAMERA = "MainCamera";
    static constexpr const char* TAG_GAMECONTROLLER = "GameController";
    static constexpr const char* TAG_PLAYER = "Player";
    static constexpr const char* TAG_MULTITAG = "MultiTag";
    static constexpr const char* TAG_ROOT = "Root";
    static constexpr const char* MSG_AUTONOTIFICATIONMESSAGEHANDLER = "AutoNotificationMessageHandler";
    static constexpr const char* MSG_ONTRANSFORMHIERARCHYCHANGED = "OnTransformHierarchyChanged";
    /// For models that were made with z as the way up.
    static constexpr Engine::Quaternion ROT_3DSMAX_TO_ENGINE = {0.70710677f, 0, 0, 0.70710677f};
};

}  // namespace Utils
}  // namespace Vantor
