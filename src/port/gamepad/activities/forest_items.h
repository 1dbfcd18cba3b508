#pragma once

#include <vector>

#include "port/gamepad/activities/activity_controller.h"

class ForestItems;

/// A place in the forest where something may lie.
class ForestItem : public Engine::Component {
  public:
    /// Looks for the button of what lies here now.
    void GetButtons(Engine::Ref<ForestItems> manager);
    bool CheckAvailability() const { return static_cast<bool>(_itemButton); }
    void ShowButton() { Offer(true); }
    void HideButton() { Offer(false); }
    /// Picks it up, and moves on to the next.
    void GetItem();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_itemButton", &ForestItem::_itemButton)
            .Field("_activityButton", &ForestItem::_activityButton)
            .Field("_basicStartActivity", &ForestItem::_basicStartActivity)
            .Operation("ShowButton", &ForestItem::ShowButton)
            .Operation("HideButton", &ForestItem::HideButton)
            .Operation("GetItem", &ForestItem::GetItem);
    }

  private:
    void Offer(bool isOffered);

    Port::ButtonRef _itemButton;
    Port::ObjectRef _activityButton;
    Engine::Ref<BasicStartActivity> _basicStartActivity;
    Engine::Ref<ForestItems> _manager;
};

/// Goes round what can be picked up in the forest.
class ForestItems : public ActivityController {
  public:
    void ActivateActivity() override;
    void GetNextItem() { Move(1); }

    template <class Type>
    static void Describe(Type& type) {
        ActivityController::Describe(type);
        type.Field("_forestItems", &ForestItems::_forestItems).Operation("GetNextItem", &ForestItems::GetNextItem);
    }

  private:
    void Step() override;
    void Move(int step);

    std::vector<Engine::Ref<ForestItem>> _forestItems;
    int _itemIndex = 0;
};
