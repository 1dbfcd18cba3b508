#pragma once

#include "online/frontend/boot/boot_sequence.h"
#include "presentation/localisation/i_localised_ui.h"

/// A boot step that tells of a newer version of the game, unless a story has begun meanwhile. After `OnOutOfDate` it
/// waits for `FinishSequence`.
class OutOfDateVersionChecker : public BootSequencePart, public virtual Vantor::Localisation::ILocalisedUI {
  public:
    Engine::CallbackList<void()> OnOutOfDate;
    /// An update that is marked as severe is told at each start all the same.
    bool WarnOnlyFirstTimeOutdatedVersion = true;

    void StartSequence() override;
    void UpdateWarningText();
    const std::string& LocalisationKey() const { return _localisationKey; }

    Engine::Ref<Engine::Label> TextMeshGUI() const override { return _textMesh; }
    const Vantor::Localisation::FontAsset& OriginalFontAsset() const override { return _standardFont; }
    Engine::FontStyle OriginalBoldValue() const override;

    template <class Type>
    static void Describe(Type& type) {
        BootSequencePart::Describe(type);
        type.Field("OnOutOfDate", &OutOfDateVersionChecker::OnOutOfDate)
            .Field("WarnOnlyFirstTimeOutdatedVersion", &OutOfDateVersionChecker::WarnOnlyFirstTimeOutdatedVersion)
            .Field("_localisationKey", &OutOfDateVersionChecker::_localisationKey)
            .Field("_fallbackWarningMessage", &OutOfDateVersionChecker::_fallbackWarningMessage)
            .Field("_textMesh", &OutOfDateVersionChecker::_textMesh)
            .Operation("UpdateWarningText", &OutOfDateVersionChecker::UpdateWarningText);
    }

  protected:
    void OnAwake() override;

  private:
    /// Notes that the player has been told.
    bool ShallWarn();

    std::string _localisationKey;
    std::string _fallbackWarningMessage = "Version {0} of the game is now available";
    Engine::Ref<Engine::Label> _textMesh;
    Vantor::Localisation::FontAsset _standardFont;
};
