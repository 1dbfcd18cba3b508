/*
 * Declares three components that change what the player sees a little each frame. ImageScroll
 * shifts a texture, ShadowEffect swaps sprites on its own object's image, and
 * LinkProgressToDistance passes a number to another component. Describe names the fields that can
 * be set from outside, OnAwake derives the rest from them, and the frame methods rely on that
 * having run.
 */
#pragma once

#include <memory>
#include <vector>

#include "engine/ui/image.h"
#include "framework/commands/i_progress.h"
#include "framework/core/managed_behaviour.h"

/// Slides an image's texture sideways, on a copy of its material.
class ImageScroll : public Vantor::ManagedBehaviour {
  public:
    enum class Direction { MoveRight, MoveLeft };

    void MoveRight() { SetDirection(Direction::MoveRight); }
    void MoveLeft() { SetDirection(Direction::MoveLeft); }
    void SetDirection(Direction direction);

    /// Widths of the texture a second.
    float scrollSpeed = 0.5f;
    // OnAwake gives it the material copy. Without one an error is logged and the scrolling shows
    // on no image.
    Engine::Ref<Engine::Image> sourceImage;

    void EngineEnabled() override;
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("scrollSpeed", &ImageScroll::scrollSpeed)
            .Field("sourceImage", &ImageScroll::sourceImage)
            .Field("_material", &ImageScroll::_material)
            .Field("_direction", &ImageScroll::_direction)
            .Operation("MoveRight", &ImageScroll::MoveRight)
            .Operation("MoveLeft", &ImageScroll::MoveLeft)
            .Operation("SetDirection", &ImageScroll::SetDirection);
    }

  protected:
    void OnAwake() override;

  private:
    // Stores the new offset and writes it to the material, so OnAwake must have made that first.
    void Offset(float offset);

    // Before OnAwake the material to copy, afterwards the copy itself.
    std::shared_ptr<Engine::Material> _material;
    Direction _direction = Direction::MoveRight;
    float _scrollingSpeed = 0, _currentOffSet = 0;
};

/// Flickers through sprites at random, never the same twice in a row, while a game is loaded.
class ShadowEffect : public Vantor::ManagedBehaviour {
  public:
    // Sets the next switch to a random moment between min and max seconds from now, on the
    // effect's own clock.
    void GetRandomStartTime(float min, float max);
    void GetNextUpdateTime() { _nextSwitchTime = _currentTime + SwitchImageTime; }

    std::vector<std::shared_ptr<const Engine::Sprite>> ImageList;
    // Seconds between two switches. It is tested once a frame, so a switch falls on the first
    // frame at or after its time.
    float SwitchImageTime = 0.1f;

    // The random extra wait keeps several effects from flickering in step: with 0.1 the first
    // switch comes after 0.1 to 0.3 seconds.
    void EngineEnabled() override { GetRandomStartTime(SwitchImageTime, SwitchImageTime + 0.2f); }
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("ImageList", &ShadowEffect::ImageList).Field("SwitchImageTime", &ShadowEffect::SwitchImageTime);
    }

  protected:
    void OnAwake() override;

  private:
    Engine::Ref<Engine::Image> _image;
    float _currentTime = 0, _nextSwitchTime = 0;
    // Starts at 0, so with several sprites the first switch goes to another than the first in the
    // list.
    int _currentImage = 0;
};

namespace Tovrik::Wrenfold::Model {

/// Turns how near one object is to another into a progress: 1 as near as the one marker, 0 as far as the other. While
/// it is enabled the child keeps its expression.
class LinkProgressToDistance : public Vantor::ManagedBehaviour {
  public:
    // Both must be set once there is a progress to drive, as each frame reads their positions
    // without a test.
    Engine::Ref<Engine::SceneObject> sourceObject, comparisonObject;

    // The lock is a global property, so it must be given back on disabling or it would outlast
    // this component.
    void EngineEnabled() override { LockExpression(true); }
    void EngineDisabled() override { LockExpression(false); }
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_progressComponent", &LinkProgressToDistance::_progressComponent)
            .Field("_invertValue", &LinkProgressToDistance::_invertValue)
            .Field("_minDistance", &LinkProgressToDistance::_minDistance)
            .Field("_maxDistance", &LinkProgressToDistance::_maxDistance)
            .Field("sourceObject", &LinkProgressToDistance::sourceObject)
            .Field("comparisonObject", &LinkProgressToDistance::comparisonObject);
    }

  protected:
    void OnAwake() override;

  private:
    static void LockExpression(bool isLocked);
    // Measures from comparisonObject, for the source and both markers alike, which makes the three
    // lengths comparable.
    float DistanceTo(const Engine::Transform& place) const;

    Engine::Ref<Engine::Component> _progressComponent;
    // The same component as _progressComponent seen through its interface. It is derived on awake
    // and therefore not described.
    Engine::Ref<Vantor::IProgressController> _progress;
    bool _invertValue = false;
    Engine::Ref<Engine::RectTransform> _minDistance, _maxDistance;
};

}  // namespace Tovrik::Wrenfold::Model
