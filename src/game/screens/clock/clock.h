#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/drawing/sprite.h"
#include "engine/motion/tweens/tween.h"
#include "engine/ui/image.h"
#include "framework/core/managed_behaviour.h"
#include "game/day/time/time_of_day_period.h"

/// Shows the period of the day and its free time units, in two slots: slot 1 is spent first, and the evening has slot 0
/// only. In each slot the picture of a free unit lies over that of a spent one.
class Clock : public Vantor::ManagedBehaviour {
  public:
    using Period = Vantor::GameTime::TimeOfDayPeriod;
    using Icon = std::shared_ptr<const Engine::Sprite>;
    /// Morning, noon, afternoon, and all that is later.
    using Icons = std::vector<Icon>;
    using Images = std::vector<Engine::Ref<Engine::Image>>;

    /// The place of a period among `Icons`; -1 for none.
    static int IconIndexOf(Period period);

    /// Shows the time as it is, at once.
    void ForceUpdate();
    /// Animates what has changed.
    void OnDayTimeChanged();
    /// Flashes red: an activity does not fit into what is left.
    void OutOfTimeTriggered();
    /// Spends both units ahead of the change of period, which then does not spend them again.
    void PlayConsumeTimeUnitAnimation(int unitIndex = 0);
    /// Lets the unit pulse that is spent next, until it is.
    void WarnUseOfTimeUnit();
    void StopWarnUseOfTimeUnit();

    void UpdateCurrentPeriodValues();
    void UpdateSprites();
    void UpdateGraphicsForMajorPeriod();
    /// None of fewer than four.
    Icon GetCorrectIconForCurrentPeriod(const Icons& icons) const;
    void AssignImagesCorrectIconForCurrentPeriod(const Icons& icons, const Images& images) const;
    void PlayAudioTimeUnitSpent();
    void PlayAudioTimeUnitEmpty();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("PeriodIconImage", &Clock::_periodIcon)
            .Field("PeriodIconImageTween", &Clock::_nextPeriodIcon)
            .Field("PeriodIconSprites", &Clock::_periodSprites)
            .Field("TimeUnitImages_Glows", &Clock::_glows)
            .Field("WhiteGlow", &Clock::_whiteGlow)
            .Field("RedGlow", &Clock::_redGlow)
            .Field("TimeUnitImages_Unused", &Clock::_freeUnits)
            .Field("TimeUnitSprites_Unused", &Clock::_freeSprites)
            .Field("TimeUnitImages_Used", &Clock::_spentUnits)
            .Field("TimeUnitSprites_Used", &Clock::_spentSprites)
            .Field("TimeSpendAudio", &Clock::_timeSpendAudio)
            .Field("TimeWarningAudio", &Clock::_timeWarningAudio)
            .Operation("ForceUpdate", &Clock::ForceUpdate)
            .Operation("WarnUseOfTimeUnit", &Clock::WarnUseOfTimeUnit)
            .Operation("StopWarnUseOfTimeUnit", &Clock::StopWarnUseOfTimeUnit)
            .Operation("UpdateGraphicsForMajorPeriod", &Clock::UpdateGraphicsForMajorPeriod);
    }

  protected:
    void OnRegister() override;
    void OnGameLoaded() override;

  private:
    void OnMajorPeriodChanged();
    void OnMinorPeriodChanged();
    void SpendRestOf(Period period);
    void FadeToCurrentPeriod();
    void SetTimeUnitImagesEnabledStateInMajorPeriod(bool mayDisable);
    /// The one that plays, or a new one.
    Engine::Sequence& OpenSequence();
    Engine::Sequence Flash(int slot, const Icon& glow, void (Clock::*playSound)());
    Engine::Sequence Spend(int slot);

    Engine::Ref<Engine::Image> _periodIcon, _nextPeriodIcon;
    Images _glows, _freeUnits, _spentUnits;
    Icons _periodSprites, _freeSprites, _spentSprites;
    Icon _whiteGlow, _redGlow;
    std::string _timeSpendAudio = "SFX/LookAtPhoto", _timeWarningAudio = "SFX/RoomDeny";

    // The time that it saw last.
    int _currentDay = 1, _currentMinorPeriod = 1;
    Period _currentMajorPeriod = Period::Morning;
    Engine::Sequence _tweenSequence, _pulseTweenSequence;
    bool _isPlayingWorkAnimation = false;
};
