#pragma once

#include "online/frontend/boot/boot_sequence.h"

/// A boot step that waits for a key to be stored.
class CheckForExistingPlayerPrefsEntry : public BootSequencePart {
  public:
    std::string PlayerPrefsEntryName;
    Engine::CallbackList<void()> OnEntryMissing;

    void StartSequence() override;
    void CheckForEntry();

    template <class Type>
    static void Describe(Type& type) {
        BootSequencePart::Describe(type);
        type.Field("PlayerPrefsEntryName", &CheckForExistingPlayerPrefsEntry::PlayerPrefsEntryName)
            .Field("OnEntryMissing", &CheckForExistingPlayerPrefsEntry::OnEntryMissing)
            .Operation("CheckForEntry", &CheckForExistingPlayerPrefsEntry::CheckForEntry);
    }
};

/// Writes such a key; it reaches the disk with the next save, or when the game ends.
class CreatePlayerPrefsEntryWithBoolName : public Vantor::ManagedBehaviour {
  public:
    std::string PlayerPrefsEntryName;
    bool Value = false;

    void CreateAndSetEntry();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("PlayerPrefsEntryName", &CreatePlayerPrefsEntryWithBoolName::PlayerPrefsEntryName)
            .Field("Value", &CreatePlayerPrefsEntryWithBoolName::Value)
            .Operation("CreateAndSetEntry", &CreatePlayerPrefsEntryWithBoolName::CreateAndSetEntry);
    }
};

/// A boot step that gets the remote settings, where the online settings give an address for them.
class FetchRemoteSettings : public BootSequencePart {
  public:
    void StartSequence() override;

  private:
    Engine::Task Fetch();
};
