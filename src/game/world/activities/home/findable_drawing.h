#pragma once

#include <memory>

#include "game/world/items/displays/item_display.h"
#include "game/world/items/rules/picture_items.h"
#include "game/world/rooms/room_occupant.h"

/// A drawing that lies in a room. It hands its close-up to the third object above it, to fill that.
class FindableDrawingContainer : public Vantor::ManagedBehaviour {
  public:
    Engine::Ref<Engine::RectTransform> UpCloseContainer;

    /// The close-up goes with it, however it ends.
    void DestroySelf() { Engine::Destroy(GameObject()); }

    void EngineDestroyed() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("UpCloseContainer", &FindableDrawingContainer::UpCloseContainer)
            .Operation("DestroySelf", &FindableDrawingContainer::DestroySelf);
    }

  protected:
    void OnAwake() override;
};

/// The close-up of a found drawing, in the image of its object, and what follows from finding it.
class FindableDrawingHookup : public Vantor::ManagedBehaviour, public Tovrik::Wrenfold::Pastime {
  public:
    Engine::CallbackList<void()> PostDialoguEvent;

    void OnGameItemUpdated(ItemDisplay::Item gameItem);
    /// No activity, room change or dialogue begins until the other is called, or the player is elsewhere.
    void DisableNavigationWhileShowing() { HoldPlayer(true); }
    void ReenableNavigation() { HoldPlayer(false); }
    void RunDrawingDialogue();
    void AddToInventory();
    void BreakOff() override;

    void EngineDestroyed() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = FindableDrawingHookup;
        ManagedBehaviour::Describe(type);
        type.Field("PostDialoguEvent", &Self::PostDialoguEvent)
            .Operation("OnGameItemUpdated", &Self::OnGameItemUpdated)
            .Operation("DisableNavigationWhileShowing", &Self::DisableNavigationWhileShowing)
            .Operation("ReenableNavigation", &Self::ReenableNavigation)
            .Operation("RunDrawingDialogue", &Self::RunDrawingDialogue)
            .Operation("AddToInventory", &Self::AddToInventory);
    }

  private:
    void HoldPlayer(bool holds);

    std::shared_ptr<Tovrik::Wrenfold::Model::FindableDrawingItem> _findableDrawing;
    Engine::Ref<Engine::Image> _image;
    bool _holdsPlayer = false;
};
