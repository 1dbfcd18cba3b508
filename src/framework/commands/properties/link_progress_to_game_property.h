#pragma once

#include <string>

#include "framework/commands/i_progress.h"
#include "framework/core/managed_behaviour.h"

namespace Vantor {

/// Shows a global property on a progress display, from the next pulse or change on. Whole numbers and truth values show
/// as empty or full. One that is set up wrongly says so, and switches itself off.
class LinkProgressToGameProperty : public ManagedBehaviour {
  public:
    void PropertyUpdated(GameProperty& property);

    /// The progress at the full value.
    float maxValue = 1;
    /// Up to this value the progress stays 0.
    float offset = 0;
    Engine::CallbackList<void()> OnMaxValue, OnMinValue;

    template <class Type>
    static void Describe(Type& type) {
        using Self = LinkProgressToGameProperty;
        ManagedBehaviour::Describe(type);
        type.Field("_progressComponent", &Self::_progressComponent)
            .Field("_propertyName", &Self::_propertyName)
            .Field("_invertValue", &Self::_invertValue)
            .Field("maxValue", &Self::maxValue)
            .Field("offset", &Self::offset)
            .Field("OnMaxValue", &Self::OnMaxValue)
            .Field("OnMinValue", &Self::OnMinValue);
    }

  protected:
    void OnGameLoaded() override;

  private:
    void GiveUp(std::string_view category, std::string_view reason);

    Engine::Ref<Engine::Component> _progressComponent;
    Engine::Ref<IProgressController> _progress;
    std::string _propertyName;
    bool _invertValue = false;
};

}  // namespace Vantor
