/*
 * Declares the shared parts of a carousel worked by gamepad and its two uses, clothes and food.
 * The base owns the drag flag and the scene references, and the derived classes decide when a drag
 * starts, ends and what it shows. Both end the drag when the activity is disabled.
 */
#pragma once

#include "port/gamepad/activities/activity_controller.h"

namespace Port {

/// Turns a carousel by its arrows, and drags what it shows by the stick.
class CarouselController : public ActivityController {
  public:
    template <class Type>
    static void Describe(Type& type) {
        ActivityController::Describe(type);
        type.Field("_leftArrow", &CarouselController::_leftArrow)
            .Field("_rightArrow", &CarouselController::_rightArrow)
            .Field("_draggableObject", &CarouselController::_draggableObject)
            .Field("_speed", &CarouselController::_speed)
            .Field("_onStartDrag", &CarouselController::_onStartDrag)
            .Field("_onFinishDrag", &CarouselController::_onFinishDrag)
            .Field("_normalImage", &CarouselController::_normalImage);
    }

  protected:
    // Does nothing while a drag is running, so `Step` may reach it on each frame that the stick is
    // held.
    void StartDrag();
    // Does nothing when no drag is running, so it can be called before any turn of the carousel.
    void FinishDrag();

    ButtonRef _leftArrow, _rightArrow;
    RectRef _draggableObject;
    // Passed on with each stick movement; at 0 it is still unset.
    float _speed = 0;
    Event _onStartDrag, _onFinishDrag;
    // The food carousel hides this while its drag image is shown. The clothes carousel moves
    // `_normalImageRectTransform` instead.
    ObjectRef _normalImage;
    bool _isDragging = false;
};

}  // namespace Port

class SelectClothes : public Port::CarouselController {
  public:
    // Public names for the protected drag calls, so that the scene can run them as operations too.
    void StartSelectingClothes() { StartDrag(); }
    void StopSelectingClothes() { FinishDrag(); }
    void ResetClothes();
    // Sends the finish event even without a drag, unlike `SelectFood`, which stays silent then.
    void DisableActivity() override;

    template <class Type>
    static void Describe(Type& type) {
        CarouselController::Describe(type);
        type.Field("_normalImageRectTransform", &SelectClothes::_normalImageRectTransform)
            .Operation("StartSelectingClothes", &SelectClothes::StartSelectingClothes)
            .Operation("StopSelectingClothes", &SelectClothes::StopSelectingClothes)
            .Operation("ResetClothes", &SelectClothes::ResetClothes);
    }

  private:
    void Step() override;
    void Turn(const Port::ButtonRef& arrow);

    // Follows the dragged object, and may be empty when the clothes are reset.
    Port::RectRef _normalImageRectTransform;
};

class SelectFood : public Port::CarouselController {
  public:
    void StartEating();
    void StopEating();
    void DisableActivity() override;

    template <class Type>
    static void Describe(Type& type) {
        CarouselController::Describe(type);
        type.Field("_dragImage", &SelectFood::_dragImage)
            .Operation("StartEating", &SelectFood::StartEating)
            .Operation("StopEating", &SelectFood::StopEating);
    }

  private:
    void Step() override;
    void ShowImages();

    // Shown during a drag in place of `_normalImage`; the two swap on each start and stop.
    Port::ObjectRef _dragImage;
};
