#pragma once

#include "framework/core/managed_behaviour.h"

namespace Vantor {
class IProgressController;
}

namespace Tovrik::Wrenfold {

/// Gives the child's cleanliness, or its dirt, to a progress controller whenever it changes.
class LinkProgressToCleanliness : public Vantor::ManagedBehaviour {
  public:
    /// At 0.99 and above, and at 0.01 and below; after inverting.
    Engine::CallbackList<void()> OnMaxValue, OnMinValue;

    template <class Type>
    static void Describe(Type& type) {
        using Self = LinkProgressToCleanliness;
        ManagedBehaviour::Describe(type);
        type.Field("_progressComponent", &Self::_progressComponent)
            .Field("_invertValue", &Self::_invertValue)
            .Field("maxValue", &Self::_maxValue)
            .Field("offset", &Self::_offset)
            .Field("OnMaxValue", &Self::OnMaxValue)
            .Field("OnMinValue", &Self::OnMinValue);
    }

  protected:
    void OnGameLoaded() override;

  private:
    void Recalculate();

    Engine::Ref<Engine::Component> _progressComponent;
    Engine::Ref<Vantor::IProgressController> _progress;
    bool _invertValue = false;
    /// The progress is 0 up to the offset, and rises from there to this.
    float _maxValue = 1, _offset = 0;
};

}  // namespace Tovrik::Wrenfold
