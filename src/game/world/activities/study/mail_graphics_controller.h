/*
 * Declares the component that switches paper images on and off by the count of documents. OnReset
 * gathers the images, and OnGameLoaded needs them before it can register for changes.
 */
#pragma once

#include <vector>

#include "engine/ui/image.h"
#include "framework/core/managed_behaviour.h"

/// The pile on the desk, which grows with the family's documents.
class MailGraphicsController : public Vantor::ManagedBehaviour {
  public:
    // The least number of images with which OnGameLoaded goes on.
    static constexpr int MinUnderpapersCount = 2;

    void OnInventoryChanged();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_topLevelItem", &MailGraphicsController::_topLevelItem)
            .Field("_underpapers", &MailGraphicsController::_underpapers)
            .Operation("OnInventoryChanged", &MailGraphicsController::OnInventoryChanged);
    }

  protected:
    void OnReset() override;
    void OnGameLoaded() override;

  private:
    Engine::Ref<Engine::Image> _topLevelItem;
    // Switched on from the front, so their order is the order in which the pile grows.
    std::vector<Engine::Ref<Engine::Image>> _underpapers;
};
