#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/core/ref.h"
#include "game/world/items/rules/game_item.h"

namespace Engine {
class Image;
class Sprite;
}  // namespace Engine

/// What the activities share that work on the item of an `ItemDisplay`.
namespace Tovrik::Wrenfold::ItemIntake {

using Item = std::shared_ptr<Model::GameItem>;

void ReportWrongKind(const Model::GameItem& item, std::string_view category, std::string_view kindName);

/// None for no item; none, and reported, for one of another kind.
template <class TKind>
std::shared_ptr<TKind> Take(const Item& item, std::string_view category, std::string_view kindName) {
    auto taken = std::dynamic_pointer_cast<TKind>(item);
    if (item && !taken) ReportWrongKind(*item, category, kindName);
    return taken;
}

/// Releases the picture that the image had.
void ReplacePicture(Engine::Ref<Engine::Image> image, const std::string& path);
/// The picture that follows the finger stays in its place unseen, to be taken hold of.
void ShowInHand(Engine::Image& draggable, bool isHeld);

/// From its start; an empty name is silence.
void PlaySound(const std::string& audioEvent);
void StopSound(const std::string& audioEvent);

}  // namespace Tovrik::Wrenfold::ItemIntake
