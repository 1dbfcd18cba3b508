#pragma once

#include <vector>

#include "port/gamepad/gamepad_controller.h"

class NavigationIndicator;
class SubRoomInteractable;
class UtilityButton;

enum class SubRoomDirection { Right, Left, Up, Down };

struct SubRoomNodeConection {
    SubRoomDirection direction = {};
    Engine::Ref<SubRoomInteractable> node;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("direction", &SubRoomNodeConection::direction).Field("node", &SubRoomNodeConection::node);
    }
};

/// A spot of a room that the gamepad can go to. It stands for the first that is set of a door's indicator, a button, a
/// utility button, and an object with an action.
class SubRoomInteractable : public Engine::Component {
  public:
    bool CheckInteractable() const;
    /// Takes its mark off afterwards.
    void DoAction();
    void SetActiveAsset(bool active) { Port::Show(_selectedImage, active); }
    Engine::Ref<Engine::Transform> GetTransform() const;
    /// The first neighbour that way which can be acted on, or none.
    Engine::Ref<SubRoomInteractable> GetNodeConnection(SubRoomDirection direction) const;
    Engine::Ref<NavigationIndicator> navigationIndicator() const { return _navigationIndicator; }
    Engine::Ref<UtilityButton> utilityButton() const { return _utilityButton; }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_subRoomNodeConections", &SubRoomInteractable::_subRoomNodeConections)
            .Field("_navigationIndicator", &SubRoomInteractable::_navigationIndicator)
            .Field("_utilityButton", &SubRoomInteractable::_utilityButton)
            .Field("_activityButton", &SubRoomInteractable::_activityButton)
            .Field("_selectedImage", &SubRoomInteractable::_selectedImage)
            .Field("_activityObject", &SubRoomInteractable::_activityObject)
            .Field("_activityAction", &SubRoomInteractable::_activityAction)
            .Operation("DoAction", &SubRoomInteractable::DoAction)
            .Operation("SetActiveAsset", &SubRoomInteractable::SetActiveAsset);
    }

  private:
    Port::ButtonRef OwnButton() const;

    std::vector<SubRoomNodeConection> _subRoomNodeConections;
    Engine::Ref<NavigationIndicator> _navigationIndicator;
    Engine::Ref<UtilityButton> _utilityButton;
    Port::ButtonRef _activityButton;
    Port::ObjectRef _selectedImage, _activityObject;
    Port::Event _activityAction;
};
