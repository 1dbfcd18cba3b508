#pragma once

#include "engine/ui/label.h"
#include "presentation/loading/loading_service.h"
#include "presentation/loading/progress_bar.h"

namespace Vantor {

/// Lets one to three dots come and go behind its text. The session loader hides it.
class LoadingPanel : public AbstractPanel {
  public:
    /// Seconds for each dot.
    static constexpr float LoadingTextIncrementalSpeed = 1;

    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractPanel::Describe(type);
        type.Field("_textUI", &LoadingPanel::_textUI);
    }

  protected:
    void OnRegister() override;

  private:
    Engine::Ref<Engine::Label> _textUI;
    float _secondsShown = 0;
};

/// Shows a panel and a bar as long as the loading service has something to do.
class LoadingBarView : public ManagedBehaviour, public virtual IloadingView {
  public:
    Engine::Task Begin() override;
    void Progress(float progress) override;
    Engine::Task Finish() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_progressBar", &LoadingBarView::_progressBar).Field("_panel", &LoadingBarView::_panel);
    }

  protected:
    /// A part that the scene does not name is the one on its own object.
    void OnAwake() override;
    void OnRegister() override;

  private:
    Engine::Ref<ProgressBar> _progressBar;
    Engine::Ref<AbstractPanel> _panel;
};

}  // namespace Vantor
