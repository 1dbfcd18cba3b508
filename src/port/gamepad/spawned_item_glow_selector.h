/*
 * Declares a component that pairs spawnable items with glow images. A scene calls ShowGlowItem
 * with an item's name, and the list decides which images show.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/core/scene_object.h"

/// Lights the glow that fits what has been spawned at a place.
class SpawnedItemGlowSelector : public Engine::Component {
  public:
    // The names are compared with the text given to ShowGlowItem, case included, so renaming one
    // changes which text lights its glow.
    enum class SpawnedItems { Berries, Mushrooms, FlowerBouquet1, FlowerBouquet2, FlowerBouquet3, PineTeaForageable };
    struct SpawnedToGlow {
        SpawnedItems spawnedItem = {};
        Engine::Ref<Engine::SceneObject> glowImage;

        template <class Type>
        static void Describe(Type& type) {
            type.Field("spawnedItem", &SpawnedToGlow::spawnedItem).Field("glowImage", &SpawnedToGlow::glowImage);
        }
    };

    void ShowGlowItem(const std::string& nameItem);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_spawnedToGlowList", &SpawnedItemGlowSelector::_spawnedToGlowList)
            .Operation("ShowGlowItem", &SpawnedItemGlowSelector::ShowGlowItem);
    }

  private:
    // Entries may share an item, and then all their glows light together.
    std::vector<SpawnedToGlow> _spawnedToGlowList;
};
