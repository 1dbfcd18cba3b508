#pragma once

#include <chrono>
#include <string>

#include "engine/ui/label.h"
#include "framework/commands/handlers/abstract_handler.h"

namespace Tovrik::Wrenfold::Model {

/// The leaf of a tear-off calendar that shows today.
class Calendar : public Vantor::ManagedBehaviour {
  public:
    static constexpr int RUSSIAN_TURKISH_MIN_FONT_SIZE = 130;
    static constexpr int ARABIC_MIN_FONT_SIZE = 93;
    /// Holidays, red like Sundays.
    static constexpr int RedOverrideDays[] = {159, 304};

    /// What a tap on the clock runs; see `AttackClockToCalender`.
    Engine::Ref<Vantor::AbstractHandler> FreeActivity;

    /// In the player's language.
    static std::string GetMonthAbbrevText(std::chrono::sys_days date, bool toUpper);
    /// Writes a day of the story on any leaf.
    static void ShowDay(int day, Engine::Label& dayText, Engine::Label& monthText);

    int GetDay() const;
    void UpdateCalendar();
    /// Ends the day.
    void OnDaySkip();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("FreeActivity", &Calendar::FreeActivity)
            .Field("dayRichText", &Calendar::_dayRichText)
            .Field("monthRichText", &Calendar::_monthRichText)
            .Field("normalFontSizeMin", &Calendar::_normalFontSizeMin)
            .Operation("UpdateCalendar", &Calendar::UpdateCalendar)
            .Operation("OnDaySkip", &Calendar::OnDaySkip);
    }

  protected:
    void OnRegister() override;
    void OnGameLoaded() override;

  private:
    void StyleMonth();

    Engine::Ref<Engine::Label> _dayRichText, _monthRichText;
    float _normalFontSizeMin = 0;
};

}  // namespace Tovrik::Wrenfold::Model

/// Lets a clock run the calendar's free activity.
class AttackClockToCalender : public Vantor::ManagedBehaviour {
  public:
    void RunFreeTimeActivity() { RunFreeTimeActivity(GameObject()); }
    void RunFreeTimeActivity(Engine::Ref<Engine::SceneObject> invoker);

    template <class Type>
    static void Describe(Type& type) {
        using Self = AttackClockToCalender;
        ManagedBehaviour::Describe(type);
        type.template Operation<void()>("RunFreeTimeActivity", &Self::RunFreeTimeActivity)
            .template Operation<void(Engine::Ref<Engine::SceneObject>)>("RunFreeTimeActivity",
                                                                        &Self::RunFreeTimeActivity);
    }
};
