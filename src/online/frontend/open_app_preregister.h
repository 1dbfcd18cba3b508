#pragma once

#include "framework/core/managed_behaviour.h"

namespace Engine {
class Label;
}

/// Turns the outcome of the saved story into a short code that the player carries into the follow-up game.
class OpenAppPreregister : public Vantor::ManagedBehaviour {
  public:
    /// The whole offer; what asks the player to finish the story first; what copies the code.
    Engine::Ref<Engine::SceneObject> PreRegisterParentObject, FinishTheGameText, CopyCodeButton;

    /// Reads the autosave, and leaves a game that is running alone.
    void GenerateCodeFromSave();
    void CopyCode();
    void OpenURL();
    void OpenURLPremium() { OpenURL(); }

    void EngineEnabled() override { GenerateCodeFromSave(); }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("PreRegisterParentObject", &OpenAppPreregister::PreRegisterParentObject)
            .Field("FinishTheGameText", &OpenAppPreregister::FinishTheGameText)
            .Field("CopyCodeButton", &OpenAppPreregister::CopyCodeButton)
            .Field("_exportCodeText", &OpenAppPreregister::_exportCodeText)
            .Field("_androidAppMarketURL", &OpenAppPreregister::_androidAppMarketURL)
            .Operation("GenerateCodeFromSave", &OpenAppPreregister::GenerateCodeFromSave)
            .Operation("CopyCode", &OpenAppPreregister::CopyCode)
            .Operation("OpenURL", &OpenAppPreregister::OpenURL)
            .Operation("OpenURLPremium", &OpenAppPreregister::OpenURLPremium);
    }

  protected:
    void OnStart() override;

  private:
    void ShowCode();

    Engine::Ref<Engine::Label> _exportCodeText;
    std::string _exportCode;
    std::string _androidAppMarketURL = "market://details?id=example.wrenfold.sequel";
};
