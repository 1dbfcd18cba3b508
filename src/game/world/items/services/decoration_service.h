#pragma once

#include <string>
#include <vector>

#include "framework/core/service.h"

namespace Tovrik::Wrenfold {

/// Offers the snowman on some winter days, and lets it melt once it has been built.
class DecorationService : public Vantor::Service<DecorationService> {
  public:
    /// The decoration is new in an inventory.
    void NotifyDecorationAdded(const std::string& itemName);

    template <class Type>
    static void Describe(Type& type) {
        Service::Describe(type);
        type.Field("_removeDecorationAfterDays", &DecorationService::_removeDecorationAfterDays);
    }

  protected:
    void OnGameLoaded() override;

  private:
    struct DecorationSpawnInformation {
        std::string GameItemName;
        /// What it is made from, and where that appears.
        std::string CraftingItemName, SpawnablePlacementName;
        std::string DayPlacedPropertyName;
        std::vector<int> SpawnDays;
    };

    void OnDayChanged();

    int _removeDecorationAfterDays = 1;
    std::vector<DecorationSpawnInformation> decorationSpawnInformationList = {{"SnowManForest",
                                                                               "SnowManCraftingItem",
                                                                               "SpawnablePlacementSnowman",
                                                                               "SnowmanDayPlaced",
                                                                               {146, 150, 158, 209, 213, 217}}};
};

}  // namespace Tovrik::Wrenfold
