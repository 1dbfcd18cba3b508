/*
 * Shows the picture of the present season and changes it whenever the property "Season" does. The
 * base checks the value, and Show in the derived classes picks the sprite or the path.
 */
#include "game/screens/visuals/season_images.h"

#include <array>

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/screens/visuals/simple_resource_handler.h"

void AbstractSeasonImage::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    if (!Vantor::GlobalProperties::Has("Season"))
        return Vantor::Log::Error("Panel", "ConditionalPanel " + GameObjectName() + " has invalid property Season");
    if (!image) image = GameObject()->GetComponent<Engine::Image>();
    Vantor::GlobalProperties::Register("Season", {this, &AbstractSeasonImage::PropertyChanged});
    // Registering is for later changes; this call shows the season that already holds.
    PropertyChanged();
}

void AbstractSeasonImage::PropertyChanged() {
    const auto season = Vantor::GlobalProperties::Get<Season>("Season");
    if (season < Season::Summer || season > Season::Spring)
        return Vantor::Log::Error("Season has for some reason an unknown value of " + Engine::NameOf(season));
    Show(season);
}

void SeasonImageSwapper::Show(Season season) {
    // The season's value is the index, so the order must follow the enum.
    const std::array sprites{_summerSprite, _autumnSprite, _winterSprite, _springSprite};
    image->Sprite(sprites[static_cast<std::size_t>(season)]);
}

void SeasonResourceLoader::Show(Season season) {
    const std::array paths{_summerResource, _autumnResource, _winterResource, _springResource};
    // Comes before the load, which would overwrite the sprite that has to be released.
    SimpleResourceHandler::MarkSpriteForImageToUnload(image);
    SimpleResourceHandler::LoadSpriteForImage(
        image, AssetPath::ConvertToResourcesPath(paths[static_cast<std::size_t>(season)]));
}
