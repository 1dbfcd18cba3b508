#pragma once

#include "presentation/panels/abstract_panel.h"

/// Shows a panel, with its transition, as soon as this is created.
class EnablePanelOnAwake : public Engine::Component {
  public:
    void EngineCreated() override { _panel->SetEnabled(true); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_panel", &EnablePanelOnAwake::_panel);
    }

  private:
    Engine::Ref<Vantor::AbstractPanel> _panel;
};
