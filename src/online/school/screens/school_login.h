/*
 * Describes the login form as seen by the scene: operations for its buttons, and two callback
 * lists through which other objects learn of a login or logout without the form knowing them.
 */
#pragma once

#include "framework/core/managed_behaviour.h"

namespace Engine {
class Button;
class Label;
class TextInput;
}  // namespace Engine

/// Where the licence code is entered.
class SchoolLogin : public Vantor::ManagedBehaviour {
  public:
    // `OnLogin` fires when the service reports success, not when the code is sent; `OnLogout`
    // fires at the end of `Logout`.
    Engine::CallbackList<void()> OnLogin, OnLogout;

    void TryAuthenticate();
    // Also called directly by `SchoolMenuManager`, to explain why a login has ended.
    void OnAuthenticationFailure(const std::string& message);
    void OnAuthenticationSuccess(const std::string& /*credentials*/) { OnLogin(); }
    void Logout();
    void Autologin() {}

    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_button", &SchoolLogin::_button)
            .Field("_inputField", &SchoolLogin::_inputField)
            .Field("_errorMessageContainer", &SchoolLogin::_errorMessageContainer)
            .Field("_errorMessageText", &SchoolLogin::_errorMessageText)
            .Field("OnLogin", &SchoolLogin::OnLogin)
            .Field("OnLogout", &SchoolLogin::OnLogout)
            .Operation("TryAuthenticate", &SchoolLogin::TryAuthenticate)
            .Operation("Logout", &SchoolLogin::Logout)
            .Operation("Autologin", &SchoolLogin::Autologin);
    }

  protected:
    void OnAwake() override;
    void OnStart() override;

  private:
    Engine::Ref<Engine::Button> _button;
    // Must be set for `TryAuthenticate` and `Logout`; `EngineFrame` skips its work without it.
    Engine::Ref<Engine::TextInput> _inputField;
    Engine::Ref<Engine::SceneObject> _errorMessageContainer;
    Engine::Ref<Engine::Label> _errorMessageText;
};
