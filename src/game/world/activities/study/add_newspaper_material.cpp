/*
 * Adds one crafting piece when the spawner has a document whose name contains "Newspaper", spelt
 * with that capital.
 */
#include "game/world/activities/study/add_newspaper_material.h"

#include "framework/rules/properties/global_properties.h"

void AddNewspaperMaterial::AddMaterial() {
    const auto& document = closeupSpawner->DocumentItem();
    if (document && document->Name().find("Newspaper") != std::string::npos)
        Vantor::GlobalProperties::Add("NewspaperCraftingPieces", 1);
}
