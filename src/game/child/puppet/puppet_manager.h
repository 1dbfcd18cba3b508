#pragma once

#include "framework/core/service.h"

class PuppetAppModel;
class PuppetAppModelProxy;

/// The way to the child's model: `if (auto* model = PuppetManager::FindModel()) model->UpdateParam("PARAM_COAT", 1);`
class PuppetManager : public Vantor::Service<PuppetManager> {
  public:
    /// None while the child's scene is not loaded.
    Engine::Ref<PuppetAppModelProxy> PuppetController();
    /// The same; none also when the application is quitting.
    static Engine::Ref<PuppetAppModelProxy> FindProxy();
    /// None also until a game is loaded.
    static PuppetAppModel* FindModel();

    static bool ChildIsOrvel();
    /// Switches the scene's effect, if it names one.
    void SetAntialiasingEnabled(bool enabled);

    template <class Type>
    static void Describe(Type& type) {
        Service::Describe(type);
        type.Field("_antiAliasing", &PuppetManager::_antiAliasing)
            .Operation("SetAntialiasingEnabled", &PuppetManager::SetAntialiasingEnabled);
    }

  private:
    Engine::Ref<PuppetAppModelProxy> _puppetController;
    Engine::Ref<Engine::Component> _antiAliasing;
};
