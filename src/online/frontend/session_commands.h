/*
 * Components that let scene objects start or stop a game session and react to its beginning and
 * end. NewGame and OverrideStartDay drive a SceneLoader. StopGameSession and
 * OnGameStartedOrStopped override framework hooks and raise callback lists from them, after the
 * base class has done its part.
 */
#pragma once

#include "framework/core/managed_behaviour.h"

namespace Tovrik::Wrenfold {
class SceneLoader;
}

// Starts a load through the loader and sets one stored achievement flag back to false.
class NewGame : public Engine::Component {
  public:
    void Run();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_loader", &NewGame::_loader).Operation("Run", &NewGame::Run);
    }

  private:
    /// Without one, that of the open scenes.
    Engine::Ref<Tovrik::Wrenfold::SceneLoader> _loader;
};

/// Lets the next new game begin on another day.
class OverrideStartDay : public Engine::Component {
  public:
    // Handed to the loader as the start date, without a range check here.
    int OverrideValue = 30;

    // Only stores the day; a later load has to be started separately, for instance by NewGame.
    void SetOverrideDayValue();
    void SetOverrideDayValueAndStartGame();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("OverrideValue", &OverrideStartDay::OverrideValue)
            .Field("_loader", &OverrideStartDay::_loader)
            .Operation("SetOverrideDayValue", &OverrideStartDay::SetOverrideDayValue)
            .Operation("SetOverrideDayValueAndStartGame", &OverrideStartDay::SetOverrideDayValueAndStartGame);
    }

  private:
    // When empty, a loader is searched for on each use.
    Engine::Ref<Tovrik::Wrenfold::SceneLoader> _loader;
};

class StopGameSession : public Vantor::ManagedBehaviour {
  public:
    /// After every session, whoever closed it.
    Engine::CallbackList<void()> OnPostGameResetEvent;

    void StopGameSessionIfRunning();
    void PostGameReset() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("OnPostGameResetEvent", &StopGameSession::OnPostGameResetEvent)
            .Operation("StopGameSessionIfRunning", &StopGameSession::StopGameSessionIfRunning);
    }
};

// Raises one event when a game has loaded and another just before it is reset.
class OnGameStartedOrStopped : public Vantor::ManagedBehaviour {
  public:
    // OnGameStopped comes from PreGameReset, so its listeners run earlier than those of
    // OnPostGameResetEvent, which comes from PostGameReset.
    Engine::CallbackList<void()> OnGameStarted, OnGameStopped;

    void PreGameReset() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("OnGameStarted", &OnGameStartedOrStopped::OnGameStarted)
            .Field("OnGameStopped", &OnGameStartedOrStopped::OnGameStopped);
    }

  protected:
    void OnGameLoaded() override;
};
