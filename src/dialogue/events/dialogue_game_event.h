#pragma once

#include <memory>
#include <string>

#include "framework/events/game_events/observeable_game_event.h"
#include "framework/rules/records/rule_attribute.h"

namespace Engine {
struct TextAsset;
}

namespace Vantor {

/// A game event that the dialogue service can queue.
class IDialogueGameEvent : public virtual IObserveableGameEvent, public virtual IPriority {
  public:
    /// The script among the resources: "Dialogue/Story_Day_001".
    virtual const std::string& File() const = 0;
    /// The node to begin with.
    virtual const std::string& Sequence() const = 0;
    /// Only carried along: what delays a dialogue is the event's `Delay`.
    virtual int DialogueDelay() const = 0;
    /// None when the script does not exist.
    virtual const std::shared_ptr<Engine::TextAsset>& Text() const = 0;
};

/// For authors' tools: the field names a dialogue.
struct DialogueAttribute : RuleAttribute {
    explicit DialogueAttribute(const Engine::TypeInfo& type = Engine::TypeOf<IDialogueGameEvent>(),
                               bool includeChildClasses = true)
        : RuleAttribute(type, includeChildClasses) {}
};

/// Queues its dialogue. It fires only when that could begin at once: who must not lose it uses `FireASAP`.
class DialogueGameEvent : public Events::ObserveableGameEvent<IDialogueGameEvent>,
                          public std::enable_shared_from_this<DialogueGameEvent> {
  public:
    const std::string& File() const override { return _file; }
    void File(std::string file) { _file = std::move(file); }
    const std::string& Sequence() const override { return _sequence; }
    void Sequence(std::string sequence) { _sequence = std::move(sequence); }
    int DialogueDelay() const override { return _dialogueDelay; }
    void DialogueDelay(int delay) { _dialogueDelay = delay; }
    const std::shared_ptr<Engine::TextAsset>& Text() const override { return _text; }
    void Text(std::shared_ptr<Engine::TextAsset> text) { _text = std::move(text); }

    /// False when there is nothing that it could ever run.
    virtual bool HasScript() const { return _text != nullptr; }
    /// "Story_Day_001@Arrival": what listeners are told when its dialogue has ended.
    std::string NodeName() const;

    bool CanInvoke() const override;
    /// The dialogue waits out the delay itself, once it has its turn.
    float FiringDelay() const override { return 0; }

    template <class Type>
    static void Describe(Type& type) {
        GameEvent::Describe(type);
        type.Field("File", &DialogueGameEvent::_file)
            .Field("Sequence", &DialogueGameEvent::_sequence)
            .Field("DialogueDelay", &DialogueGameEvent::_dialogueDelay);
    }

  protected:
    bool InvokeInternal() override;
    void OnPreProcess() override;
    void OnProcess() override;

  private:
    std::string _file, _sequence;
    int _dialogueDelay = 0;
    std::shared_ptr<Engine::TextAsset> _text;
};

}  // namespace Vantor

namespace Sodal {

class ISmartDialogueGameEvent {
  public:
    virtual ~ISmartDialogueGameEvent() = default;
};

/// A dialogue event that no trigger fires, with listeners of its own kind.
class SmartDialogueGameEvent : public Vantor::DialogueGameEvent, public virtual ISmartDialogueGameEvent {
  public:
    using SmartDialogueGameEventFired = Engine::CallbackList<void(ISmartDialogueGameEvent&)>;
    using SmartListener = SmartDialogueGameEventFired::Entry;

    using DialogueGameEvent::AddListener;
    using DialogueGameEvent::RemoveListener;
    virtual void AddListener(const SmartListener& listener) { _onSmartDialogueFire.Add(listener); }
    virtual void RemoveListener(const SmartListener& listener) { _onSmartDialogueFire.Remove(listener); }
    void RemoveAllListeners() override;
    void NotifyObservers() override;

  private:
    SmartDialogueGameEventFired _onSmartDialogueFire;
};

}  // namespace Sodal
