#pragma once

#include <string_view>

#include "framework/commands/i_progress.h"
#include "framework/core/managed_behaviour.h"

namespace Vantor {

/// Shows an amount from 0 to 1 on a progress display. One that is set up wrongly says so, and switches itself off.
class AbstractProgressLink : public ManagedBehaviour {
  public:
    /// The progress at the full value.
    float maxValue = 1;
    /// Up to this value the progress stays 0.
    float offset = 0;
    /// At 0.99 and above, and at 0.01 and below; after inverting.
    Engine::CallbackList<void()> OnMaxValue, OnMinValue;

    template <class Type>
    static void Describe(Type& type) {
        using Self = AbstractProgressLink;
        ManagedBehaviour::Describe(type);
        type.Field("_progressComponent", &Self::_progressComponent)
            .Field("_invertValue", &Self::_invertValue)
            .Field("maxValue", &Self::maxValue)
            .Field("offset", &Self::offset)
            .Field("OnMaxValue", &Self::OnMaxValue)
            .Field("OnMinValue", &Self::OnMinValue);
    }

  protected:
    /// Before the first `Show`. Without a display it gives up, and says false.
    bool FindDisplay();
    void Show(float amount);
    void GiveUp(std::string_view category, std::string_view reason);

  private:
    Engine::Ref<Engine::Component> _progressComponent;
    Engine::Ref<IProgressController> _progress;
    bool _invertValue = false;
};

}  // namespace Vantor
