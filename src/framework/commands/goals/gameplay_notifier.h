/*
 * Adds a configurable audience and scene events to a timed goal. A derived class implements
 * InvokeMessageSend, usually by calling SendMessage with its message type, and the settings in
 * _dispatchMessage decide between a broadcast, a dispatch by tag and a dispatch to a list of
 * objects. The base class calls InvokeMessageSend first on completion and OnComplete after it, so
 * the message goes out before _onComplete is called.
 */
#pragma once

#include <string>

#include "framework/commands/goals/gameplay.h"

namespace Vantor {

/// An action with events that a scene can wire, and a choice of whom its message goes to.
class GameplayNotifier : public Gameplay {
  public:
    enum class DispatchMode { None, Global, Tag, Area, Object, Player, Camera, Target };

    // Only the field that belongs to the mode is read: DispatchOnTag for Tag, DispatchOnArea for
    // Area, DispatchOnObject for Object and Target. The other modes need none of them.
    struct DispatchModeParams {
        DispatchMode DispatchTo = DispatchMode::None;
        std::string DispatchOnTag, DispatchOnArea;
        Engine::Ref<Engine::SceneObject> DispatchOnObject;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("DispatchTo", &DispatchModeParams::DispatchTo)
                .Field("DispatchOnTag", &DispatchModeParams::DispatchOnTag)
                .Field("DispatchOnArea", &DispatchModeParams::DispatchOnArea)
                .Field("DispatchOnObject", &DispatchModeParams::DispatchOnObject);
        }
    };

    // The comparison is exact and does not ask if any object carries the tag: 'Door' passes even
    // when nothing is tagged so.
    static bool IsValidSceneTag(std::string_view tag) {
        return !tag.empty() && tag != "Untagged" && tag != "EditorOnly";
    }

    void Run() override;
    DispatchMode Mode() const { return _dispatchMessage.DispatchTo; }

    template <class Type>
    static void Describe(Type& type) {
        Gameplay::Describe(type);
        type.Field("_dispatchMessage", &GameplayNotifier::_dispatchMessage)
            .Field("_onPlay", &GameplayNotifier::_onPlay)
            .Field("_onFail", &GameplayNotifier::_onFail)
            .Field("_onComplete", &GameplayNotifier::_onComplete);
    }

  protected:
    /// For `InvokeMessageSend`. Where the mode finds nobody, that is reported.
    template <class TMessage>
    void SendMessage(const Events::MessageArguments& arguments = {}) {
        const std::string& tag = _dispatchMessage.DispatchOnTag;
        // A refused tag falls through to Receivers on purpose, for that is where it is reported;
        // the name of the message type is passed along for the log.
        if (Mode() == DispatchMode::Global) Broadcast<TMessage>(arguments);
        else if (Mode() == DispatchMode::Tag && IsValidSceneTag(tag)) Dispatch<TMessage>(tag, arguments);
        else Dispatch<TMessage>(Receivers(Engine::TypeOf<TMessage>().Name()), arguments);
    }
    // Takes the area from DispatchOnArea without looking at the mode, for goals that address an
    // area in any case.
    template <class TMessage>
    void DispatchToArea(const Events::MessageArguments& arguments = {}) {
        Dispatch<TMessage>(ObjectsInArea(Engine::TypeOf<TMessage>().Name()), arguments);
    }

    // An override must call this one, or the scene's event stays silent: _onComplete is private
    // and is called nowhere else. The same holds for OnFail.
    void OnComplete() override { _onComplete(); }
    void OnFail() override;

    DispatchModeParams _dispatchMessage;

  private:
    Events::GameObjects Receivers(const std::string& messageName);
    Events::GameObjects ObjectsInArea(const std::string& messageName) const;
    Events::GameObjects NamedObject(const std::string& messageName);

    Engine::CallbackList<void()> _onPlay, _onFail, _onComplete;
};

}  // namespace Vantor
