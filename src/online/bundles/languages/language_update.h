#pragma once

#include "online/frontend/boot/boot_sequence.h"

namespace Tovrik::Wrenfold {

/// The boot step that shows the update screen when the chosen language has to be downloaded, or has a newer version.
class CheckForUpdateToChosenLanguage : public BootSequencePart {
  public:
    void StartSequence() override;
    void UpdateFinished() { FinishSequence(); }

  protected:
    void OnAwake() override;

  private:
    Engine::Task Check();

    std::string _languageAtStart;
};

/// The buttons of the update screens.
class DownloadUpdateForLanguage : public Vantor::ManagedBehaviour {
  public:
    void DownloadUpdateForChosenLanguage();
    void SkipDownload();
    /// For the player who cannot get a language that has to be downloaded.
    void SkipToDefaultLanguage();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("DownloadUpdateForChosenLanguage", &DownloadUpdateForLanguage::DownloadUpdateForChosenLanguage)
            .Operation("SkipDownload", &DownloadUpdateForLanguage::SkipDownload)
            .Operation("SkipToDefaultLanguage", &DownloadUpdateForLanguage::SkipToDefaultLanguage);
    }

  private:
    static Engine::Task Update();
};

}  // namespace Tovrik::Wrenfold
