#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/core/scene_object.h"

namespace Vantor {

class IDialogueGameEvent;

using DialogueListener = Engine::Callback<void()>;
/// Is told "<file>@<node>".
using NamedDialogueListener = Engine::Callback<void(const std::string&)>;
/// How many dialogues of a chapter came out green, yellow and red.
using ColorTotals = Engine::OrderedMap<std::string, int>;

/// All that the dialogue service asks of whatever runs dialogues; `DialogueService` tells what each is for.
class AbstractDialogueController {
  public:
    explicit AbstractDialogueController(Engine::Ref<Engine::Component> behaviour = nullptr) : _behaviour(behaviour) {}
    virtual ~AbstractDialogueController() = default;

    virtual Engine::Ref<Engine::SceneObject> Owner() const { return _behaviour ? _behaviour->GameObject() : nullptr; }
    /// On which its tasks run.
    virtual Engine::Ref<Engine::Component> Behaviour() const { return _behaviour; }

    virtual void Run(const std::shared_ptr<IDialogueGameEvent>& dialogueEvent) = 0;
    virtual bool IsDialogueRunning() const = 0;
    virtual void SelectedOption(int index) = 0;
    /// Ends whatever runs, without a completion, and forgets what the game's dialogues left behind.
    virtual void Stop() = 0;
    /// Lets go of the scripts.
    virtual void Release() = 0;

    virtual std::string GetGameData(const std::string& rawText, const std::string& key,
                                    std::vector<std::string>& chosen) = 0;
    virtual bool TryGetStatistics(const std::string& keyStore, ColorTotals& overallValues,
                                  int& treesCompletedCount) = 0;
    virtual std::string GetDebugPosition() const = 0;
    virtual std::string GetDebugState() const = 0;

    virtual void RegisterForStart(const DialogueListener& listener) = 0;
    virtual void DeregisterForStart(const DialogueListener& listener) = 0;
    virtual void RegisterForChatOptions(const DialogueListener& listener) = 0;
    virtual void DeregisterForChatOptions(const DialogueListener& listener) = 0;
    virtual void RegisterForOptionlessChat(const DialogueListener& listener) = 0;
    virtual void DeregisterForOptionlessChat(const DialogueListener& listener) = 0;
    virtual void RegisterForVisited(const NamedDialogueListener& listener) = 0;
    virtual void DeregisterForVisited(const NamedDialogueListener& listener) = 0;
    virtual void RegisterForComplete(const NamedDialogueListener& listener) = 0;
    virtual void DeregisterForComplete(const NamedDialogueListener& listener) = 0;
    virtual void RegisterForDialogueComplete(const NamedDialogueListener& listener) = 0;
    virtual void DeregisterForDialogueComplete(const NamedDialogueListener& listener) = 0;
    virtual void DeregisterAll() = 0;

  private:
    Engine::Ref<Engine::Component> _behaviour;
};

}  // namespace Vantor
