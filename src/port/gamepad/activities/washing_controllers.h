/*
 * Shares the carrying of a tool between two washing screens. A Select operation passes a tool and
 * its two events to TakeUp, which raises the start event and switches the controller on. From then
 * on the inherited Step moves the tool and raises the end event when it is put down. The
 * subclasses hold just the tools and events, so a further tool needs a reference, two events and a
 * Select operation.
 */
#pragma once

#include "port/gamepad/activities/activity_controller.h"

namespace Port {

/// Moves the tool that was taken up by the stick, until "ActionTopButton" puts it down.
class ToolController : public ActivityController {
  public:
    // Stops the movement without raising the end event, which comes from Step alone.
    void DisableActivity() override;

    template <class Type>
    static void Describe(Type& type) {
        ActivityController::Describe(type);
        type.Field("_speed", &ToolController::_speed);
    }

  protected:
    // Keeps the address of onEndDrag, so that event must outlive the drag. The start event runs
    // before the controller becomes active.
    void TakeUp(const RectRef& tool, Event& onStartDrag, Event& onEndDrag);

  private:
    void Step() override;

    // At 0 the stick moves nothing, so a speed has to come in through the registered field.
    float _speed = 0;
    RectRef _selectedObject;
    // Not owned: it points at an event member of the subclass object, and is null until the first
    // TakeUp.
    Event* _onEndDrag = nullptr;
};

}  // namespace Port

class BathKid : public Port::ToolController {
  public:
    void SelectSponge() { TakeUp(_spongeObject, _onSpongeStartDrag, _onSpongeEndDrag); }
    void SelectBandage() { TakeUp(_bandageObject, _onBandageStartDrag, _onBandageEndDrag); }

    template <class Type>
    static void Describe(Type& type) {
        ToolController::Describe(type);
        type.Field("_spongeObject", &BathKid::_spongeObject)
            .Field("_bandageObject", &BathKid::_bandageObject)
            .Field("_onSpongeStartDrag", &BathKid::_onSpongeStartDrag)
            .Field("_onSpongeEndDrag", &BathKid::_onSpongeEndDrag)
            .Field("_onBandageStartDrag", &BathKid::_onBandageStartDrag)
            .Field("_onBandageEndDrag", &BathKid::_onBandageEndDrag)
            .Operation("SelectSponge", &BathKid::SelectSponge)
            .Operation("SelectBandage", &BathKid::SelectBandage);
    }

  private:
    Port::RectRef _spongeObject, _bandageObject;
    Port::Event _onSpongeStartDrag, _onSpongeEndDrag, _onBandageStartDrag, _onBandageEndDrag;
};

class SinkActivities : public Port::ToolController {
  public:
    void SelectComb() { TakeUp(_combObject, _onCombStartDrag, _onCombEndDrag); }
    void SelectScarf() { TakeUp(_scarfObject, _onScarfStartDrag, _onScarfEndDrag); }

    template <class Type>
    static void Describe(Type& type) {
        ToolController::Describe(type);
        type.Field("_combObject", &SinkActivities::_combObject)
            .Field("_scarfObject", &SinkActivities::_scarfObject)
            .Field("_onCombStartDrag", &SinkActivities::_onCombStartDrag)
            .Field("_onCombEndDrag", &SinkActivities::_onCombEndDrag)
            .Field("_onScarfStartDrag", &SinkActivities::_onScarfStartDrag)
            .Field("_onScarfEndDrag", &SinkActivities::_onScarfEndDrag)
            .Operation("SelectComb", &SinkActivities::SelectComb)
            .Operation("SelectScarf", &SinkActivities::SelectScarf);
    }

  private:
    Port::RectRef _combObject, _scarfObject;
    Port::Event _onCombStartDrag, _onCombEndDrag, _onScarfStartDrag, _onScarfEndDrag;
};
