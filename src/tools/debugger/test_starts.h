#pragma once

#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "framework/core/managed_behaviour.h"
#include "game/day/session/scene_loader.h"

/// Begins a new game on the day that is kept for tests, after closing the one that runs. Its object stays switched off.
class StartTestCase : public Vantor::ManagedBehaviour {
  public:
    static constexpr int TestDay = 443;

    void Run();

    void PostGameReset() override;
    void EngineCreated() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_loader", &StartTestCase::_loader).Operation("Run", &StartTestCase::Run);
    }

  private:
    void LoadTestDay();
    Engine::Task LoadOnceClosed();

    Engine::Ref<Tovrik::Wrenfold::SceneLoader> _loader;
    bool _waitingForGameReset = false;
};

/// A panel that takes the running game to a chosen day.
class TestStart : public Vantor::ManagedBehaviour {
  public:
    Engine::Ref<Engine::CanvasGroup> CanvasGroup;
    Engine::Ref<Engine::Button> StartButton, ContinueButton;

    void SetOptionsToDayconfigs();
    void OnDropdownUpdates(int newIndex);
    void ContinuePress();
    void StartPress() { GameObject()->Active(false); }
    /// Does for the current day what the end of a load would.
    void RunBroadcast();
    void DisplayMenu() {}

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("CanvasGroup", &TestStart::CanvasGroup)
            .Field("StartButton", &TestStart::StartButton)
            .Field("ContinueButton", &TestStart::ContinueButton)
            .Field("_dropdown", &TestStart::_dropdown)
            .Field("_dayToStart", &TestStart::_dayToStart)
            .Operation("SetOptionsToDayconfigs", &TestStart::SetOptionsToDayconfigs)
            .Operation("OnDropdownUpdates", &TestStart::OnDropdownUpdates)
            .Operation("ContinuePress", &TestStart::ContinuePress)
            .Operation("StartPress", &TestStart::StartPress)
            .Operation("RunBroadcast", &TestStart::RunBroadcast)
            .Operation("DisplayMenu", &TestStart::DisplayMenu);
    }

  protected:
    void OnStart() override;

  private:
    Engine::Ref<Engine::Dropdown> _dropdown;
    int _dayToStart = 1;
};
