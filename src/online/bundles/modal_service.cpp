/*
 * Makes modal screens from templates below one canvas and destroys them again. Each kind has a
 * slot for its instance, which Replace empties and refills and Remove empties. The error screens
 * share the last message, which ShowErrorOn puts on a new screen together with the button actions.
 * The update screen also owes its caller a call when it closes.
 */
#include "online/bundles/modal_service.h"

#include "engine/scenes/template.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/keyboard_holder.h"
#include "framework/core/log.h"
#include "online/bundles/modal_displays.h"

void ModalService::ShowGenericErrorScreen(const std::string& errorMessage, Engine::Callback<void()> onClick) {
    // Stored before the screen is made, so the message is kept for a later call even when this one
    // cannot show anything.
    if (!errorMessage.empty()) _lastErrorMessage = errorMessage;
    if (Replace(_genericErrorInstance, _genericErrorTemplate))
        ShowErrorOn(*_genericErrorInstance, {onClick, {this, &ModalService::HideGenericError}});
}

void ModalService::ShowNoLanguageInternetScreen(const std::string& errorMessage) {
    if (!errorMessage.empty()) _lastErrorMessage = errorMessage;
    ShowNoInternetAccessScreen(_noLanguageInternetTemplate);
}

void ModalService::ShowNoGenericInternetScreen(const std::string& errorMessage) {
    if (!errorMessage.empty()) _lastErrorMessage = errorMessage;
    ShowNoInternetAccessScreen(_noGenericInternetTemplate);
}

void ModalService::ShowNoInternetAccessScreen(ObjectRef screenTemplate) {
    // Both no-internet templates use this one slot, so showing one screen removes the other.
    if (Replace(_noInternetInstance, screenTemplate))
        ShowErrorOn(*_noInternetInstance, {{this, &ModalService::HideNoInternetScreen}});
}

void ModalService::ShowDownloadingScreen() {
    // Replace would empty the slot by itself, but when it fails _activeDownloadDisplay would still
    // refer to the old screen.
    HideDownloadingScreen();
    if (Replace(_downloadingInstance, _downloadingTemplate))
        _activeDownloadDisplay = _downloadingInstance->GetComponentInChildren<Tovrik::Wrenfold::DownloadDisplay>();
}

void ModalService::HideDownloadingScreen() {
    Remove(_downloadingInstance);
    _activeDownloadDisplay = nullptr;
}

void ModalService::ShowUpdateScreen(bool isMandatory, Engine::Callback<void()> onClose) {
    // Replace alone would destroy the old screen without running its callback.
    HideUpdateScreen();
    if (Replace(_updateAvailableInstance, isMandatory ? _mandatoryUpdateTemplate : _optionalUpdateTemplate))
        _updateScreenCloseCallback = std::move(onClose);
    else onClose();
}

void ModalService::HideUpdateScreen() {
    if (!_updateAvailableInstance) return;
    // The slot is empty before the callback runs, so a call of HideUpdateScreen from within it
    // returns at once.
    Remove(_updateAvailableInstance);
    // It may show the next update screen, with an action of its own.
    std::exchange(_updateScreenCloseCallback, {})();
}

bool ModalService::Replace(ObjectRef& instance, const ObjectRef& screenTemplate) {
    Remove(instance);
    // The old screen is gone by now, so a failure leaves the slot empty.
    if (!screenTemplate || !_spawnCanvas) {
        Vantor::Log::Error("UI", "A modal screen cannot be shown: its template or the canvas for it is not set", this);
        return false;
    }
    instance = Engine::Instantiate(screenTemplate, _spawnCanvas->Transform());
    instance->AddComponent<Engine::KeyboardHolder>();
    return true;
}

void ModalService::Remove(ObjectRef& instance) {
    if (instance) Engine::Destroy(std::exchange(instance, nullptr));
}

void ModalService::ShowErrorOn(const Engine::SceneObject& screen,
                               std::initializer_list<Engine::Callback<void()>> onClick) {
    _modalErrorDisplay = screen.GetComponentInChildren<Tovrik::Wrenfold::ModalErrorDisplay>();
    if (_modalErrorDisplay) _modalErrorDisplay->SetErrorCodeText(_lastErrorMessage);
    // Only the first button found gets the actions. A screen without one is still shown, and empty
    // callbacks, such as the default onClick, are left out.
    const auto button = screen.GetComponentInChildren<Engine::Button>();
    for (const auto& action : onClick)
        if (button && action) button->OnClick.Add(action);
}
