#pragma once

#include <string>
#include <vector>

#include "port/core/singletons.h"

// What a port to a store or a console fills in. In this edition they carry a scene's values and little else.

namespace _PlenvoStudio::ConsoleManagers {

class PLSteamManager : public Engine::Component {
  public:
    Engine::Ref<Engine::SceneObject> m_inputTemplate, m_portInputTemplate;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("m_inputTemplate", &PLSteamManager::m_inputTemplate)
            .Field("m_portInputTemplate", &PLSteamManager::m_portInputTemplate);
    }
};

}  // namespace _PlenvoStudio::ConsoleManagers

namespace _PlenvoStudio::PLCoreUtils::ConsoleManagers {

class PlatformManager : public Core::PersistentSingleton<PlatformManager> {
  public:
    bool IsAsiaBuild() const { return isAsian; }
    /// By its English name: "French". The region is always empty.
    static std::string GetSystemLanguage(std::string& region);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("isAsian", &PlatformManager::isAsian);
    }

  private:
    bool isAsian = false;
};

}  // namespace _PlenvoStudio::PLCoreUtils::ConsoleManagers

namespace _PlenvoStudio::PLCoreUtils::UI {

class PLControllerGlpyhs : public Core::PersistentSingleton<PLControllerGlpyhs> {};

/// The picture of a button on one kind of controller.
struct ButtonInfo {
    enum class TYPES { PS, XB, NX, PC, PS_JP };

    TYPES m_type = TYPES::XB;
    Engine::Ref<Engine::SceneObject> m_spriteGO;
};

class PLSpriteButtonController : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};

}  // namespace _PlenvoStudio::PLCoreUtils::UI

namespace _PlenvoStudio::PLCoreUtils::InputManager {

class PLInputBase {
  public:
    virtual ~PLInputBase() = default;

  protected:
    PLInputBase() = default;
};

/// Says that this edition cannot use it; the gamepad's controllers ask the engine themselves.
class PLInputManager : public Core::PersistentSingleton<PLInputManager> {
  public:
    enum class GAMEDPAD_TYPE { XBOX, PS, NX };
    static constexpr float m_rightAxisDeadZone = 0.4f, m_LeftAxisDeadZone = 0.5f, m_triggerDeadZone = 0.4f;

    bool setPCwhenControllerisNull = false;
    float m_waitDisconnected = 5;
    bool m_isSinglePlayer = true;
    std::vector<Engine::Ref<UI::PLSpriteButtonController>> m_spriteController;

    void EngineCreated() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("setPCwhenControllerisNull", &PLInputManager::setPCwhenControllerisNull)
            .Field("m_waitDisconnected", &PLInputManager::m_waitDisconnected)
            .Field("m_isSinglePlayer", &PLInputManager::m_isSinglePlayer)
            .Field("m_spriteController", &PLInputManager::m_spriteController);
    }
};

}  // namespace _PlenvoStudio::PLCoreUtils::InputManager
