#pragma once

#include "engine/ui/image.h"
#include "game/screens/tweens/abstract_tween.h"

namespace Tovrik::Wrenfold::Inventory {
class ItemInventoryDisplay;
}

class AbstractTweenTripleDisplay : public Vantor::ManagedBehaviour {
  protected:
    AbstractTweenTripleDisplay() = default;
};

/// Slides the three items of a carousel one place to the left while a fourth comes in, and then puts all back: the
/// display shows the new ones by then. For the other direction the scene mirrors left and right.
class TweenTripleDisplayNext : public AbstractTween {
  public:
    Engine::Ref<TweenTripleDisplayNext> oppositeDirectionTween;
    Engine::Ref<Tovrik::Wrenfold::Inventory::ItemInventoryDisplay> inventoryDisplay;
    float duration = 0;
    /// Of the item that comes in, from the display's current one.
    int itemOffset = 0;
    Engine::Ref<Engine::RectTransform> placeholderLeft, placeholderMiddle, placeholderRight;
    Engine::Ref<Engine::RectTransform> leftItem, middleItem, rightItem, utilityItem;
    /// Hidden while they move.
    Engine::Ref<Engine::Image> middleImage;

    void RunTween(Finished onFinished) override;
    void ResetTween() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = TweenTripleDisplayNext;
        AbstractTween::Describe(type);
        type.Field("oppositeDirectionTween", &Self::oppositeDirectionTween)
            .Field("inventoryDisplay", &Self::inventoryDisplay)
            .Field("duration", &Self::duration)
            .Field("itemOffset", &Self::itemOffset)
            .Field("placeholderLeft", &Self::placeholderLeft)
            .Field("placeholderMiddle", &Self::placeholderMiddle)
            .Field("placeholderRight", &Self::placeholderRight)
            .Field("leftItem", &Self::leftItem)
            .Field("middleItem", &Self::middleItem)
            .Field("rightItem", &Self::rightItem)
            .Field("utilityItem", &Self::utilityItem)
            .Field("middleImage", &Self::middleImage);
    }

  protected:
    void StoreTweenObjectValues() override;
    void ResetTweenObjectValues() override;

  private:
    Placement _left, _middle, _right, _utility;
    Engine::Vector2 _middleSize, _rightSize;
};
