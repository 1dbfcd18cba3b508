#include "game/screens/visuals/divided_room_canvas_handler.h"

#include "engine/motion/tweens/interface_tweens.h"
#include "framework/core/game.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/objects/rect_transform_extension.h"
#include "framework/util/text/string_extensions.h"
#include "game/child/properties/wrenfold_property.h"
#include "game/child/staging/puppet_panel.h"
#include "game/child/staging/puppet_repositioner.h"

using Tovrik::Wrenfold::PuppetPanel;

void DividedRoomCanvasHandler::OnStart() {
    ManagedBehaviour::OnStart();
    SetUp();
}

void DividedRoomCanvasHandler::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    SetUp();
}

void DividedRoomCanvasHandler::SetUp() {
    Vantor::GlobalProperties::Register("Place", {this, &DividedRoomCanvasHandler::OnPlaceUpdated});
    Show(_resetToRoomSide);
    _fade.Complete();
}

void DividedRoomCanvasHandler::Show(RoomSide side) {
    constexpr float FadeSeconds = 0.5f;
    if (const Engine::Vector2 view = RectTransformExtension::GetSize(RectTransform()); view.X >= view.Y) return;

    const bool isLeft = side == RoomSide::Left;
    if (_sceneNavigation == "Outside")
        OutsideArtObject->Transform()->LocalPosition({isLeft ? _leftCanvasXPosition : _rightCanvasXPosition, 0, 0});
    _leftCanvas->BlocksPointer(isLeft);
    _rightCanvas->BlocksPointer(!isLeft);
    _fade.Kill();
    _fade = Engine::Sequence::Create()
                .Append(Engine::FadeTo(_leftCanvas, isLeft ? 1 : 0, FadeSeconds))
                .Join(Engine::FadeTo(_rightCanvas, isLeft ? 0 : 1, FadeSeconds));
    if (_goLeftButton) _goLeftButton->Active(!isLeft);
    if (_goRightButton) _goRightButton->Active(isLeft);
    if (!IsPuppetScene) return;
    // Whoever seeks a place for the child is to find the one that is seen.
    (isLeft ? _rightPuppetPanel : _leftPuppetPanel)->GameObject()->GetComponent<PuppetPanel>()->Enabled(false);
    ReparentPuppetPanel(isLeft ? _leftPuppetPanel : _rightPuppetPanel);
}

Engine::Ref<Engine::RectTransform> DividedRoomCanvasHandler::OrvilRectTransform() const {
    const auto child = Vantor::Game::Find<Tovrik::Wrenfold::PuppetRepositioner>();
    return child ? child->RectTransform() : nullptr;
}

void DividedRoomCanvasHandler::ReparentPuppetPanel(Engine::Ref<Engine::RectTransform> panel) {
    using Tovrik::Wrenfold::Model::AwayState;
    const auto place = panel->GameObject()->GetComponent<PuppetPanel>();
    place->Enabled(true);
    const auto child = OrvilRectTransform();
    if (!child || Tovrik::Wrenfold::WrenfoldProperty::ChildAwayState() != AwayState::Available) return;
    // A reset happens while the player is elsewhere, and must not fetch the child from there.
    if (place->SceneName() != Vantor::GlobalProperties::Get<std::string>("Place")) return;
    // The child may have left it before, which hid it.
    if (const auto group = place->CanvasGroup()) group->Alpha(1);
    RectTransformExtension::SetRectTransformParent(child, panel);
    child->LocalRotation({});
}

void DividedRoomCanvasHandler::OnPlaceUpdated(Vantor::GameProperty& place) {
    if (Vantor::StringExtensions::EqualsInvariant(place.Get<std::string>(), _navigationReset)) StartTask(ResetSoon());
}

Engine::Task DividedRoomCanvasHandler::ResetSoon() {
    co_await WaitForSeconds(0.1f);
    const auto otherPanel = _resetToRoomSide == RoomSide::Left ? _rightPuppetPanel : _leftPuppetPanel;
    if (IsPuppetScene) otherPanel->GameObject()->GetComponent<PuppetPanel>()->Enabled(false);
    Show(_resetToRoomSide);
}
