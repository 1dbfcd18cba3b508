#pragma once

#include <string>

#include "framework/core/service.h"

namespace Tovrik::Wrenfold {
class DownloadDisplay;
class ModalErrorDisplay;
}  // namespace Tovrik::Wrenfold

/// Shows the screens that lie over all else: errors, downloads, updates. There is at most one of each kind, which has
/// the keyboard while it is shown. Without its templates or its canvas it logs an error and shows nothing.
class ModalService : public Vantor::Service<ModalService> {
  public:
    using ObjectRef = Engine::Ref<Engine::SceneObject>;

    // An empty message shows the last one again. The screen's first button closes it.
    void ShowGenericErrorScreen(const std::string& errorMessage, Engine::Callback<void()> onClick = {});
    void HideGenericError() { Remove(_genericErrorInstance); }
    void ShowNoLanguageInternetScreen(const std::string& errorMessage);
    void ShowNoGenericInternetScreen(const std::string& errorMessage);
    void ShowNoInternetAccessScreen(ObjectRef screenTemplate);
    void HideNoInternetScreen() { Remove(_noInternetInstance); }

    void ShowDownloadingScreen();
    void HideDownloadingScreen();
    /// None unless the downloading screen is shown.
    Engine::Ref<Tovrik::Wrenfold::DownloadDisplay> ActiveDownloadDisplay() const { return _activeDownloadDisplay; }

    /// `onClose` runs when the screen goes, however that comes about; at once when there is none to show.
    void ShowUpdateScreen(bool isMandatory, Engine::Callback<void()> onClose);
    void HideUpdateScreen();

    /// The no-internet screen or the downloading screen.
    bool IsShowingAnyScreen() const { return _noInternetInstance || _downloadingInstance; }
    void SetErrorMessage(std::string message) { _lastErrorMessage = std::move(message); }
    void ClearErrorMessage() { _lastErrorMessage.clear(); }
    ObjectRef GetActiveModalParent() const { return _spawnCanvas; }

    template <class Type>
    static void Describe(Type& type) {
        Service::Describe(type);
        type.Field("_spawnCanvas", &ModalService::_spawnCanvas)
            .Field("_genericErrorTemplate", &ModalService::_genericErrorTemplate)
            .Field("_noGenericInternetTemplate", &ModalService::_noGenericInternetTemplate)
            .Field("_noLanguageInternetTemplate", &ModalService::_noLanguageInternetTemplate)
            .Field("_downloadingTemplate", &ModalService::_downloadingTemplate)
            .Field("_mandatoryUpdateTemplate", &ModalService::_mandatoryUpdateTemplate)
            .Field("_optionalUpdateTemplate", &ModalService::_optionalUpdateTemplate)
            .Operation("HideGenericError", &ModalService::HideGenericError)
            .Operation("ShowNoLanguageInternetScreen", &ModalService::ShowNoLanguageInternetScreen)
            .Operation("ShowNoGenericInternetScreen", &ModalService::ShowNoGenericInternetScreen)
            .Operation("HideNoInternetScreen", &ModalService::HideNoInternetScreen)
            .Operation("HideUpdateScreen", &ModalService::HideUpdateScreen);
    }

  private:
    /// In place of `instance`; false when nothing could be made.
    bool Replace(ObjectRef& instance, const ObjectRef& screenTemplate);
    static void Remove(ObjectRef& instance);
    void ShowErrorOn(const Engine::SceneObject& screen, std::initializer_list<Engine::Callback<void()>> onClick);

    ObjectRef _spawnCanvas;
    ObjectRef _genericErrorTemplate, _noGenericInternetTemplate, _noLanguageInternetTemplate, _downloadingTemplate,
        _mandatoryUpdateTemplate, _optionalUpdateTemplate;
    ObjectRef _noInternetInstance, _genericErrorInstance, _downloadingInstance, _updateAvailableInstance;
    Engine::Ref<Tovrik::Wrenfold::ModalErrorDisplay> _modalErrorDisplay;
    Engine::Ref<Tovrik::Wrenfold::DownloadDisplay> _activeDownloadDisplay;
    std::string _lastErrorMessage;
    Engine::Callback<void()> _updateScreenCloseCallback;
};
