#include "framework/core/match.h"

#include "framework/core/game.h"
#include "framework/core/log.h"

namespace Vantor {
namespace {

bool LookUp(const Engine::SceneObject& object, const Engine::TypeInfo& type) {
    auto isOne = [&](const Engine::Component* component) {
        return !component->IsBeingDestroyed() && component->Type().Is(type);
    };
    return std::any_of(object.Components().begin(), object.Components().end(), isOne);
}

}  // namespace

bool Match::HasComponent(const Engine::Ref<Engine::SceneObject>& object, const Engine::TypeInfo& type) {
    Engine::Ref<Game> game = Game::Instance();
    Log::ErrorIf("Game", !game->IsLoaded(), "Game has not been loaded, its not safe to check this condition yet");
    auto [answer, isNew] = game->HasComponentCache()[object.Id()].try_emplace(&type);
    if (isNew) answer->second = LookUp(*object, type);
    return answer->second;
}

void Match::ReportLack(const Engine::SceneObject& object, const Engine::TypeInfo& type) {
    Log::Error("Game", "Gameobject '" + object.Name() + "' does not have the component '" + type.Name() + "'", &object);
}

}  // namespace Vantor
