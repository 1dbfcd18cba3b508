/*
 * Small components that scenes attach to menu objects. Each names its fields and operations in
 * Describe, and the operations are the entry points for buttons and sliders, while the Engine and
 * On methods are called by the framework. They hold references to other objects but share no state
 * with each other.
 */
#pragma once

#include "engine/ui/controls/slider.h"
#include "framework/core/managed_behaviour.h"

namespace Engine {
class Dropdown;
class Label;
}  // namespace Engine
namespace Vantor {
class AbstractPanel;
}

// Passes the engine's disabling of its object on to the callbacks in eventOnDisable, so that other
// objects can react without a component of their own.
class OnDisabledHandler : public Engine::Component {
  public:
    Engine::CallbackList<void()> eventOnDisable;

    void EngineDisabled() override { eventOnDisable(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("eventOnDisable", &OnDisabledHandler::eventOnDisable);
    }
};

/// Steps through a drop-down's options, round and round.
class NextPreviousDropdown : public Engine::Component {
  public:
    void NextDropdownOption() { Step(1); }
    void PreviousDropdownOption() { Step(-1); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("dropdown", &NextPreviousDropdown::dropdown)
            .Operation("NextDropdownOption", &NextPreviousDropdown::NextDropdownOption)
            .Operation("PreviousDropdownOption", &NextPreviousDropdown::PreviousDropdownOption);
    }

  private:
    // Takes 1 or -1 from the two operations; the wrap-around relies on a step no larger than the
    // number of options.
    void Step(int by);

    Engine::Ref<Engine::Dropdown> dropdown;
};

// A slider whose value can be set with or without telling its listeners.
class SliderExtended : public Engine::Slider {
  public:
    // With sendCallback the value goes through Value, otherwise through SetValueQuietly.
    void SetValue(float value, bool sendCallback) { sendCallback ? Value(value) : SetValueQuietly(value); }

    template <class Type>
    static void Describe(Type& type) {
        Slider::Describe(type);
        type.Operation("SetValue", &SliderExtended::SetValue);
    }
};

/// Ties two sliders to the volumes of music and effects.
class OptionsAudioHookup : public Vantor::ManagedBehaviour {
  public:
    void SetMusicAudio(float volume);
    void SetSFXAudio(float volume);
    // Separate from the setters, which change the volume in the sound service but do not ask it to
    // store the preferences.
    void SaveVolume();

    // Reads the volumes again on each enabling, since they may have changed while the options were
    // hidden.
    void EngineEnabled() override { ShowVolumes(); }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_musicSlider", &OptionsAudioHookup::_musicSlider)
            .Field("_sfxSlider", &OptionsAudioHookup::_sfxSlider)
            .Operation("SetMusicAudio", &OptionsAudioHookup::SetMusicAudio)
            .Operation("SetSFXAudio", &OptionsAudioHookup::SetSFXAudio)
            .Operation("SaveVolume", &OptionsAudioHookup::SaveVolume);
    }

  protected:
    void OnStart() override;

  private:
    void ShowVolumes();

    Engine::Ref<Engine::Slider> _musicSlider, _sfxSlider;
};

/// Writes how far the scenes have loaded into the label on its object.
class LoadingPercentage : public Engine::Component {
  public:
    void EngineFirstFrame() override;
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type&) {}

  private:
    // Found on the first frame and used unchecked on the frames after it, so the object needs a
    // label.
    Engine::Ref<Engine::Label> _text;
};

// Writes the platform's version into a label once, when the component is created.
class VersionNumberDisplay : public Engine::Component {
  public:
    void EngineCreated() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_textContainer", &VersionNumberDisplay::_textContainer);
    }

  private:
    // May be left empty; then nothing is written.
    Engine::Ref<Engine::Label> _textContainer;
};

// Closes the splash panel at once, by its instant way out, when the operation is called.
class SkipSplash : public Vantor::ManagedBehaviour {
  public:
    void DisableSplashPanel();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_splashPanel", &SkipSplash::_splashPanel)
            .Operation("DisableSplashPanel", &SkipSplash::DisableSplashPanel);
    }

  private:
    // Has to be set, as the operation uses it without a check.
    Engine::Ref<Vantor::AbstractPanel> _splashPanel;
};
