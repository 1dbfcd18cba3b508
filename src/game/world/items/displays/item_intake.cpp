#include "game/world/items/displays/item_intake.h"

#include "engine/ui/image.h"
#include "framework/core/refuse.h"
#include "game/screens/visuals/simple_resource_handler.h"
#include "presentation/audio/middleware_audio_controller.h"

namespace Tovrik::Wrenfold::ItemIntake {

void ReportWrongKind(const Model::GameItem& item, std::string_view category, std::string_view kindName) {
    Vantor::Refuse(category, "ActivityEat received item {} to consume, but it's not {}", item.Name(), kindName);
}

void ReplacePicture(Engine::Ref<Engine::Image> image, const std::string& path) {
    SimpleResourceHandler::MarkSpriteForImageToUnload(image);
    SimpleResourceHandler::LoadSpriteForImage(image, path);
}

void ShowInHand(Engine::Image& draggable, bool isHeld) {
    draggable.Color(isHeld ? Engine::Color::White() : Engine::Color{0, 0, 0, 0});
}

void PlaySound(const std::string& audioEvent) {
    if (!audioEvent.empty()) Middleware::MiddlewareAudioController::Current().PlayAudioEvent(audioEvent, true);
}

void StopSound(const std::string& audioEvent) {
    if (!audioEvent.empty()) Middleware::MiddlewareAudioController::Current().StopAudioEvent(audioEvent);
}

}  // namespace Tovrik::Wrenfold::ItemIntake
