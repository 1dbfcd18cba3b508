#pragma once

#include "engine/ui/label.h"
#include "framework/core/managed_behaviour.h"
#include "game/world/items/displays/purchase_button.h"

namespace Tovrik::Wrenfold::Model {
class GameInventory;
}

/// Shows the messages of `Log::Visual`. It starts hidden.
class VisualDebugger : public Engine::Component {
  public:
    void Toggle() { GameObject()->Active(!GameObject()->Active()); }
    void Hide() { GameObject()->Active(false); }

    void EngineCreated() override { Hide(); }
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_text", &VisualDebugger::_text)
            .Operation("Toggle", &VisualDebugger::Toggle)
            .Operation("Hide", &VisualDebugger::Hide);
    }

  private:
    Engine::Ref<Engine::Label> _text;
};

/// Remembers which control was pressed last.
class SceneDebugger : public Engine::Component {
  public:
    Engine::Ref<Engine::SceneObject> LastSelectedObject() const { return _lastSelectedObject; }

    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_rayHit", &SceneDebugger::_rayHit)
            .Field("_lastSelectedObject", &SceneDebugger::_lastSelectedObject);
    }

  private:
    Engine::Ref<Engine::Transform> _rayHit;
    Engine::Ref<Engine::SceneObject> _lastSelectedObject;
};

/// Goes through the shop's stock as the stall would, to be stepped through in a debugger. It leaves nothing behind.
class ShopTester : public Vantor::ManagedBehaviour {
  public:
    std::shared_ptr<Tovrik::Wrenfold::Model::GameInventory> shopInventory;
    std::vector<Engine::Ref<Tovrik::Wrenfold::Model::PurchaseButton>> purchaseButtons;
    std::vector<std::string> requiredItems;

    void OutputInventory() { FindInventory(); }
    void UpdateListedItems();

    void EngineEnabled() override { FindInventory(); }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("purchaseButtons", &ShopTester::purchaseButtons)
            .Field("requiredItems", &ShopTester::requiredItems)
            .Operation("OutputInventory", &ShopTester::OutputInventory)
            .Operation("UpdateListedItems", &ShopTester::UpdateListedItems);
    }

  private:
    void FindInventory();
};

/// Marks an object that players must never see: it is destroyed as it is made.
class HideInRelease : public Engine::Component {
  public:
    void EngineCreated() override { Engine::Destroy(GameObject()); }

    template <class Type>
    static void Describe(Type&) {}
};

/// The same for what belongs to a test case.
class ShowInTestCase : public HideInRelease {};

class LowMemoryLogger : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};
