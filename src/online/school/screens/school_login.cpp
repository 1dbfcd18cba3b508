/*
 * Sends the entered code to the network service and shows the outcome. Success is passed on
 * through `OnLogin`, while a refusal puts its message into the error container, which the next try
 * hides again. The two events are connected in `OnStart`.
 */
#include "online/school/screens/school_login.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/text_input.h"
#include "framework/core/log.h"
#include "online/school/school_network_service.h"
#include "presentation/localisation/plain_text.h"

using Tovrik::Wrenfold::School::SchoolNetworkService;

void SchoolLogin::OnAwake() {
    ManagedBehaviour::OnAwake();
    if (!_button) Vantor::Log::Error("Missing button on SchoolLogin", this);
    if (!_inputField) Vantor::Log::Error("Missing input field on SchoolLogin", this);
}

void SchoolLogin::OnStart() {
    ManagedBehaviour::OnStart();
    const auto service = SchoolNetworkService::Instance();
    service->OnAuthenticationSuccess.Renew({this, &SchoolLogin::OnAuthenticationSuccess});
    // `SchoolMenuManager` listens for this event too, but leaves it alone while the login menu is
    // shown, so a wrong code is dealt with here.
    service->errorHandler->OnAuthorizationFailure.Renew({this, &SchoolLogin::OnAuthenticationFailure});
}

void SchoolLogin::EngineFrame() {
    if (_button && _inputField) _button->Interactable(!_inputField->Text().empty());
}

void SchoolLogin::TryAuthenticate() {
    // Checked here as well as in `EngineFrame`, since this can also be called without the button.
    if (_inputField->Text().empty()) return;
    SchoolNetworkService::Instance()->RequestAuthentication(_inputField->Text());
    _errorMessageContainer->Active(false);
}

void SchoolLogin::OnAuthenticationFailure(const std::string& message) {
    _errorMessageContainer->Active(true);
    Vantor::ShowPlainText(*_errorMessageText, message);
}

void SchoolLogin::Logout() {
    _inputField->Text("");
    SchoolNetworkService::Instance()->ClearStoredDataAndResetCachedValues();
    // Comes last, so that listeners find the field and the stored data already cleared.
    OnLogout();
}
