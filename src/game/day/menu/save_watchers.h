#pragma once

#include <optional>
#include <string>

#include "framework/core/managed_behaviour.h"

// What shows and hides parts of the main menu by the saves that there are.

/// Shows its target only while there is an autosave that can be read.
class HideIfNoGames : public Vantor::ManagedBehaviour {
  public:
    Engine::Ref<Engine::SceneObject> Target() const { return _target ? _target : GameObject(); }

    void EngineFrame() override { UpdateState(); }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_target", &HideIfNoGames::_target);
    }

  protected:
    void OnStart() override;

  private:
    void UpdateState();
    void OnAutosaved();

    Engine::Ref<Engine::SceneObject> _target;
    /// Unset until the save was read.
    std::optional<bool> _isAutoSaveValid;
};

/// Tells whether there is an autosave: on its first frame, and whenever that changes.
class HasAutoSaveEvent : public Engine::Component {
  public:
    bool AutoExecute = true;
    Engine::CallbackList<void()> OnHasAutosave, OnDontHaveAutosave;

    /// Tells once, and **closes a running game that has no autosave**: it is meant for the end of the story.
    void Run();

    void EngineFirstFrame() override { EngineFrame(); }
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("AutoExecute", &HasAutoSaveEvent::AutoExecute)
            .Field("OnHasAutosave", &HasAutoSaveEvent::OnHasAutosave)
            .Field("OnDontHaveAutosave", &HasAutoSaveEvent::OnDontHaveAutosave)
            .Operation("Run", &HasAutoSaveEvent::Run);
    }

  private:
    void Tell(bool hasAutosave);

    std::optional<bool> _previousResult;
};

/// The same for the save of a chapter.
class HasChapterSaveEvent : public Vantor::ManagedBehaviour {
  public:
    std::string ChapterName;
    Engine::CallbackList<void()> OnHasChapter, OnDontHaveChapter;

    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("ChapterName", &HasChapterSaveEvent::ChapterName)
            .Field("OnHasChapter", &HasChapterSaveEvent::OnHasChapter)
            .Field("OnDontHaveChapter", &HasChapterSaveEvent::OnDontHaveChapter);
    }

  private:
    std::optional<bool> _previousResult;
};
