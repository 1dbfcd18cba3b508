#pragma once

#include <memory>
#include <string>
#include <vector>

#include "dialogue/events/dialogue_game_event.h"
#include "dialogue/service/abstract_dialogue_controller.h"
#include "dialogue/settings/dialogue_settings.h"
#include "framework/core/service.h"
#include "framework/util/collections/priority_queue.h"

namespace Vantor {

/// The game's one door to dialogues: it queues them, starts one at a time, tells listeners how they go, and makes texts
/// ready to be shown. Listeners are forgotten when a game is closed: register them in each `OnGameLoaded`.
class DialogueService : public Service<DialogueService> {
  public:
    /// True lets a dialogue begin.
    using ValidRestriction = Engine::Callback<bool()>;

    DialogueService();

    /// Queues it by its priority, unless it is queued already.
    void Run(const std::shared_ptr<IDialogueGameEvent>& dialogue);
    /// One is running or queued.
    bool IsActive() const { return IsDialogueRunning() || !_dialogues.IsEmpty(); }
    bool IsDialogueRunning() const { return _controller->IsDialogueRunning(); }
    int QueuedDialogues() const { return _dialogues.Count(); }
    /// None is running, and all restrictions hold.
    bool CanRunImmediately() const;
    /// It counts once, and as long as its owner lives.
    void AddRestriction(const ValidRestriction& restriction);
    const std::vector<ValidRestriction>& Restrictions() const { return _restrictions; }
    /// Seconds before the very first dialogue can begin.
    virtual float DialogueInterval() const { return 0.25f; }

    /// The player's answer.
    void SelectedOption(int index) { _controller->SelectedOption(index); }
    /// A further way to hurry and close a line; the last listener's answer counts.
    Engine::CallbackList<bool()> CheckDialogInputButton;
    /// The next line begins, or the dialogue is over.
    Engine::CallbackList<void()> OnLineChanged;

    /// The text as the player reads it: translated by its key, its marks replaced.
    std::string GetGameData(const std::string& rawText, const std::string& key) {
        std::vector<std::string> chosen;
        return GetGameData(rawText, key, chosen);
    }
    /// `chosen` keeps what its marks stand for. With the same list it says the same again, in another language too.
    std::string GetGameData(const std::string& rawText, const std::string& key, std::vector<std::string>& chosen) {
        return _controller->GetGameData(rawText, key, chosen);
    }
    DialogueSettings& Settings() { return _settings; }
    void Settings(DialogueSettings settings) { _settings = std::move(settings); }
    AbstractDialogueController& Controller() { return *_controller; }

    /// `keyStore` names a chapter. False when no dialogue has been recorded.
    bool TryGetStatistics(const std::string& keyStore, ColorTotals& overallValues, int& treesCompletedCount) {
        return _controller->TryGetStatistics(keyStore, overallValues, treesCompletedCount);
    }
    /// "[File:Story_Day_001, Node:Arrival] "; empty outside a game.
    std::string GetDebugPosition() const { return _controller->GetDebugPosition(); }
    std::string GetDebugState() const { return _controller->GetDebugState(); }

    /// Its first line or choice is shown.
    void RegisterForStart(const DialogueListener& listener) { _controller->RegisterForStart(listener); }
    void DeregisterForStart(const DialogueListener& listener) { _controller->DeregisterForStart(listener); }
    /// Answers are about to be shown.
    void RegisterForChatOptions(const DialogueListener& listener) { _controller->RegisterForChatOptions(listener); }
    void DeregisterForChatOptions(const DialogueListener& listener) { _controller->DeregisterForChatOptions(listener); }
    /// There is nothing to choose any more.
    void RegisterForOptionlessChat(const DialogueListener& listener) {
        _controller->RegisterForOptionlessChat(listener);
    }
    void DeregisterForOptionlessChat(const DialogueListener& listener) {
        _controller->DeregisterForOptionlessChat(listener);
    }
    /// A node is entered.
    void RegisterForVisited(const NamedDialogueListener& listener) { _controller->RegisterForVisited(listener); }
    void DeregisterForVisited(const NamedDialogueListener& listener) { _controller->DeregisterForVisited(listener); }
    /// A dialogue has ended and none is queued. The listener is told the node that it began with.
    void RegisterForComplete(const NamedDialogueListener& listener) { _controller->RegisterForComplete(listener); }
    void DeregisterForComplete(const NamedDialogueListener& listener) { _controller->DeregisterForComplete(listener); }
    /// The same while another is queued.
    void RegisterForDialogueComplete(const NamedDialogueListener& listener) {
        _controller->RegisterForDialogueComplete(listener);
    }
    void DeregisterForDialogueComplete(const NamedDialogueListener& listener) {
        _controller->DeregisterForDialogueComplete(listener);
    }
    void DeregisterAll() { _controller->DeregisterAll(); }

    void PreGameReset() override;
    void EngineFrame() override;
    void EngineDestroyed() override;

  protected:
    void OnAwake() override;

  private:
    std::unique_ptr<AbstractDialogueController> _controller;
    DialogueSettings _settings;
    std::vector<ValidRestriction> _restrictions;
    Sorting::PriorityQueue<std::shared_ptr<IDialogueGameEvent>> _dialogues;
    std::shared_ptr<IDialogueGameEvent> _currentDialogue;
    float _counter = 0;
};

}  // namespace Vantor
