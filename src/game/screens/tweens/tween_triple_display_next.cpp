/*
 * Moves three carousel items and a fourth, incoming one by a single place, using placeholders for
 * the positions and the neighbours for the sizes. A run stops this tween and its opposite, stores
 * the layout, fills the incoming display and then plays all moves at once. The reset returns the
 * items to their stored places and shows the middle image again.
 */
#include "game/screens/tweens/tween_triple_display_next.h"

#include "engine/motion/tweens/interface_tweens.h"
#include "engine/motion/tweens/transform_tweens.h"
#include "framework/core/log.h"
#include "game/world/items/displays/item_inventory_display.h"

void TweenTripleDisplayNext::RunTween(Finished onFinished) {
    ForceKill();
    // The opposite direction must not go on moving items while this one stores their places.
    if (oppositeDirectionTween) oppositeDirectionTween->ForceKill();
    const auto incoming = utilityItem->GameObject()->GetComponentInChildren<ItemDisplay>();
    if (!incoming) {
        Vantor::Log::Error("Tween", "Unable to get ItemDisplay for utility item " + utilityItem->GameObject()->Name());
        return onFinished();
    }
    PrepareTween();

    const Engine::Vector3 left = placeholderLeft->Position(), middle = placeholderMiddle->Position(),
                          right = placeholderRight->Position();
    // With the middle at 0 and the right at 300 the step is -300: the fourth item starts at 600
    // and ends at 300. Mirrored placeholders turn the sign, and the same sums work the other way.
    const Engine::Vector3 step{middle.X - right.X, 0, 0};
    if (middleImage) middleImage->Enabled(false);
    utilityItem->Position(right - step);
    incoming->GameItem(inventoryDisplay->GetItemAtIndexOffset(itemOffset));

    Engine::Sequence& sequence = StartSequence(onFinished);
    // Target sizes are read while the list is built, before anything moves, so each item takes its
    // neighbour's resting size.
    for (Engine::Tween part :
         {Engine::MoveTo(rightItem, middle, duration), Engine::SizeTo(rightItem, middleItem->SizeDelta(), duration),
          Engine::MoveTo(middleItem, left, duration), Engine::SizeTo(middleItem, leftItem->SizeDelta(), duration),
          Engine::MoveTo(leftItem, {2 * left.X - middle.X, left.Y, left.Z}, duration),
          Engine::MoveBy(utilityItem, step, duration)})
        sequence.Insert(0, part.Ease(Engine::Ease::Linear));
}

void TweenTripleDisplayNext::ResetTween() {
    // Completing takes the items to the end of the slide instead of leaving them halfway; when
    // nothing plays, this does nothing.
    if (Engine::Sequence running = _fullSequence; running.IsPlaying()) running.Complete();
}

void TweenTripleDisplayNext::StoreTweenObjectValues() {
    _left = Placement::Of(leftItem);
    _middle = Placement::Of(middleItem);
    _right = Placement::Of(rightItem);
    _utility = Placement::Of(utilityItem);
    // The left and the incoming item are moved but not resized, so two sizes are enough.
    _middleSize = middleItem->SizeDelta();
    _rightSize = rightItem->SizeDelta();
}

void TweenTripleDisplayNext::ResetTweenObjectValues() {
    if (middleItem) middleItem->SizeDelta(_middleSize);
    if (rightItem) rightItem->SizeDelta(_rightSize);
    _left.Restore(leftItem);
    _middle.Restore(middleItem);
    _right.Restore(rightItem);
    _utility.Restore(utilityItem);
    if (middleImage) middleImage->Enabled(true);
}
