#pragma once

#include "game/screens/clock/clock.h"

namespace Tovrik::Wrenfold::Model {

/// A dial whose hand goes round once a day, with a fill behind it.
class TempClock : public Vantor::ManagedBehaviour {
  public:
    virtual void OnDayTimeChanged() { Show(1); }
    /// In degrees: where the period begins, and how far its spent units lead from there.
    virtual float GetMajorRotation() const;
    virtual float GetMinorRotation() const { return 90 * SpentShare(); }
    virtual void ForceUpdate();
    void UpdateIcon() { ShowPeriod(_icon, _icons); }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("pointer", &TempClock::_pointer)
            .Field("overlay", &TempClock::_overlay)
            .Field("Icon", &TempClock::_icon)
            .Field("Icons", &TempClock::_icons)
            .Operation("ForceUpdate", &TempClock::ForceUpdate);
    }

  protected:
    /// Adds to `moves` what brings it to the current time.
    virtual void MoveTo(Engine::Sequence& moves, float seconds);
    void OnGameLoaded() override;

    static Clock::Period CurrentPeriod();
    /// Of the period's units, from 0 to 1.
    static float SpentShare();
    static void ShowPeriod(Engine::Ref<Engine::Image> image, const Clock::Icons& icons);

    Engine::Ref<Engine::RectTransform> _pointer;
    Engine::Ref<Engine::Image> _overlay;

  private:
    void Show(float seconds);

    Engine::Ref<Engine::Image> _icon;
    Clock::Icons _icons;
    Engine::Sequence _moves;
};

}  // namespace Tovrik::Wrenfold::Model

/// A gauge whose hand crosses it once in each period; a second fill counts the periods.
class TempWiredClock : public Tovrik::Wrenfold::Model::TempClock {
  public:
    /// Here both are shares, from 0 to 1: of the day, and of the period.
    float GetMajorRotation() const override { return (GetPeriodNum() - 1) * 0.25f; }
    float GetMinorRotation() const override { return SpentShare(); }
    float PointerRotation() const { return PointerMinLimit + (PointerMaxLimit - PointerMinLimit) * SpentShare(); }
    /// How far the first fill reaches.
    float Offset() const;
    /// 1 to 4.
    int GetPeriodNum() const;
    void PopulateColorArray();
    void UpdateTimePeriodImage();

    template <class Type>
    static void Describe(Type& type) {
        TempClock::Describe(type);
        type.Field("secundaryOverly", &TempWiredClock::_secondOverlay)
            .Field("TimePeriodImage", &TempWiredClock::_timePeriodImage)
            .Field("TimePeriods", &TempWiredClock::_timePeriods)
            .Field("_overlayColors", &TempWiredClock::_overlayColors);
    }

  protected:
    void MoveTo(Engine::Sequence& moves, float seconds) override;

  private:
    static constexpr float PointerMinLimit = -38.6f, PointerMaxLimit = -138.6f;

    Engine::Ref<Engine::Image> _secondOverlay, _timePeriodImage;
    Clock::Icons _timePeriods;
    /// One for each period, with channels from 0 to 255.
    std::vector<Engine::Color> _overlayColors;
};

/// Shows one of several clocks.
class SwitchClocks : public Engine::Component {
  public:
    void SwitchClock(int num);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Clocks", &SwitchClocks::_clocks).Operation("SwitchClock", &SwitchClocks::SwitchClock);
    }

  private:
    std::vector<Engine::Ref<Engine::SceneObject>> _clocks;
};
