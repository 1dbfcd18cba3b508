#include "game/screens/clock/clock.h"

#include "engine/motion/tweens/interface_tweens.h"
#include "engine/motion/tweens/transform_tweens.h"
#include "engine/ui/interface.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/events/game_events/game_event_service.h"
#include "game/day/time/game_time_service.h"
#include "game/day/time/major_time_period.h"
#include "presentation/audio/audio_manager.h"

using Engine::Sequence;
using Vantor::GameTimeService;

namespace {

constexpr float HalfFlash = 0.5f, PeriodFade = 0.5f;

/// 0 at night.
int SlotsOf(Clock::Period period) {
    using enum Clock::Period;
    if (period == Morning || period == Noon || period == Afternoon) return 2;
    return period == Evening || period == EveningOvertime ? 1 : 0;
}

int UnitsOfCurrentPeriod() {
    const auto rule = GameTimeService::Instance()->GetMajorTimePeriod();
    return rule ? rule->NumMinorPeriods() : 0;
}

void WarnOfPeriod(const std::string& which, Clock::Period period) {
    Vantor::Log::Warn("Clock", "Unhandled " + which + " period " + Engine::NameOf(period));
}

}  // namespace

void Clock::OnRegister() {
    ManagedBehaviour::OnRegister();
    Vantor::Game::Register(*this);
}

void Clock::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    GameTimeService::Instance()->OnGameTimeChanged.Renew({this, &Clock::OnDayTimeChanged});
    const Engine::Callback<void()> warn(this, &Clock::OutOfTimeTriggered);
    Vantor::GameEventService::AddListener("Utility/OutOfTimeWarning", warn);
    ForceUpdate();
}

void Clock::UpdateCurrentPeriodValues() {
    const auto time = GameTimeService::Instance();
    _currentDay = time->Day();
    _currentMajorPeriod = time->PeriodOfDay();
    _currentMinorPeriod = time->MinorPeriod();
}

void Clock::ForceUpdate() {
    // What is still under way would paint over it.
    _tweenSequence.Complete();
    StopWarnUseOfTimeUnit();
    _isPlayingWorkAnimation = false;
    _nextPeriodIcon->Enabled(false);

    UpdateCurrentPeriodValues();
    UpdateGraphicsForMajorPeriod();
    UpdateSprites();
    const int units = UnitsOfCurrentPeriod(), free = units + 1 - _currentMinorPeriod;
    for (int slot = 0; auto& image : _freeUnits) image->Color(Engine::Color::White().WithAlpha(slot++ < free));
    for (int slot = 0; auto& image : _spentUnits) image->Color(Engine::Color::White().WithAlpha(slot++ < units));
}

void Clock::UpdateGraphicsForMajorPeriod() { SetTimeUnitImagesEnabledStateInMajorPeriod(true); }

void Clock::SetTimeUnitImagesEnabledStateInMajorPeriod(bool mayDisable) {
    const int units = UnitsOfCurrentPeriod();
    for (const Images* images : {&_freeUnits, &_spentUnits})
        for (int slot = 0; const auto& image : *images)
            if (const bool isNeeded = slot++ < units; isNeeded || mayDisable) image->Enabled(isNeeded);
}

void Clock::UpdateSprites() {
    AssignImagesCorrectIconForCurrentPeriod(_periodSprites, {_periodIcon});
    AssignImagesCorrectIconForCurrentPeriod(_freeSprites, _freeUnits);
    AssignImagesCorrectIconForCurrentPeriod(_spentSprites, _spentUnits);
}

int Clock::IconIndexOf(Period period) {
    switch (period) {
        case Period::Morning:
            return 0;
        case Period::Noon:
            return 1;
        case Period::Afternoon:
            return 2;
        case Period::Evening:
        case Period::EveningOvertime:
        case Period::Night:
            return 3;
        default:
            return -1;
    }
}

Clock::Icon Clock::GetCorrectIconForCurrentPeriod(const Icons& icons) const {
    const int index = IconIndexOf(_currentMajorPeriod);
    return icons.size() < 4 || index < 0 ? nullptr : icons[index];
}

void Clock::AssignImagesCorrectIconForCurrentPeriod(const Icons& icons, const Images& images) const {
    for (const auto& image : images) image->Sprite(GetCorrectIconForCurrentPeriod(icons));
}

void Clock::OnDayTimeChanged() {
    const auto time = GameTimeService::Instance();
    if (time->Day() != _currentDay) ForceUpdate();
    else if (time->PeriodOfDay() != _currentMajorPeriod) OnMajorPeriodChanged();
    else if (time->MinorPeriod() != _currentMinorPeriod) OnMinorPeriodChanged();
    UpdateCurrentPeriodValues();
}

void Clock::OnMajorPeriodChanged() {
    StopWarnUseOfTimeUnit();
    // The second half of a double press would take the first unit.
    Engine::Interface::Current().Pointers.Rest();
    const Period previous = std::exchange(_currentMajorPeriod, GameTimeService::Instance()->PeriodOfDay());
    if (SlotsOf(previous) == 0) {
        WarnOfPeriod("previous major", previous);
        return ForceUpdate();
    }
    SpendRestOf(previous);
    FadeToCurrentPeriod();
}

void Clock::SpendRestOf(Period period) {
    if (std::exchange(_isPlayingWorkAnimation, false)) return;
    const int free = SlotsOf(period) + 1 - _currentMinorPeriod;
    if (free >= 1) OpenSequence().Append(Spend(0));
    if (free >= 2) _tweenSequence.Join(Spend(1));
}

void Clock::FadeToCurrentPeriod() {
    const Icon icon = GetCorrectIconForCurrentPeriod(_periodSprites);
    SetTimeUnitImagesEnabledStateInMajorPeriod(false);
    // The icons change when their turn comes: another period's fade may be before this one.
    auto prepare = [this, icon] {
        _nextPeriodIcon->Color(Engine::Color::White().WithAlpha(0));
        _nextPeriodIcon->Sprite(icon);
        _nextPeriodIcon->Enabled(true);
        AssignImagesCorrectIconForCurrentPeriod(_freeSprites, _freeUnits);
    };
    OpenSequence().AppendCallback({this, prepare}).Append(Engine::FadeTo(_nextPeriodIcon, 1, PeriodFade));

    const int slots = SlotsOf(_currentMajorPeriod);
    for (int slot = 0; slot < slots; ++slot) _tweenSequence.Join(Engine::FadeTo(_freeUnits.at(slot), 1, PeriodFade));
    if (slots == 2) _tweenSequence.Join(Engine::FadeTo(_spentUnits.at(1), 1, 0));
    else if (slots == 1) _tweenSequence.Join(Engine::FadeTo(_spentUnits.at(1), 0, PeriodFade));
    else WarnOfPeriod("current major", _currentMajorPeriod);

    _tweenSequence.AppendCallback({this, [this, icon] {
                                       _periodIcon->Sprite(icon);
                                       _nextPeriodIcon->Enabled(false);
                                   }});
}

void Clock::OnMinorPeriodChanged() {
    StopWarnUseOfTimeUnit();
    const int now = GameTimeService::Instance()->MinorPeriod(), before = _currentMinorPeriod;
    if (now < 2 || now > UnitsOfCurrentPeriod() + 1) return;
    _tweenSequence.Complete(true);
    const int slots = SlotsOf(_currentMajorPeriod) == 1 ? 1 : 2;
    for (int unit = std::max(before, 1); unit < now && unit <= slots; ++unit)
        OpenSequence().Insert(0, Spend(slots - unit));
}

void Clock::PlayConsumeTimeUnitAnimation(int) {
    StopWarnUseOfTimeUnit();
    _isPlayingWorkAnimation = true;
    OpenSequence().Append(Spend(1)).Append(Spend(0));
}

void Clock::OutOfTimeTriggered() {
    const int slots = SlotsOf(_currentMajorPeriod);
    if (slots == 0) return WarnOfPeriod("major", _currentMajorPeriod);
    OpenSequence().Append(Flash(0, _redGlow, &Clock::PlayAudioTimeUnitEmpty));
    if (slots == 2) _tweenSequence.Join(Flash(1, _redGlow, &Clock::PlayAudioTimeUnitEmpty));
}

void Clock::WarnUseOfTimeUnit() {
    constexpr float Beat = 0.4f, Dimmed = 0.8f;
    const int slot = SlotsOf(_currentMajorPeriod) - _currentMinorPeriod;
    if (_pulseTweenSequence.IsPlaying() || _isPlayingWorkAnimation || slot < 0 || slot >= std::ssize(_freeUnits))
        return;
    const Engine::Ref<Engine::Image> unit = _freeUnits[slot];
    unit->Color({0.7f, 0.7f, 0.7f, Dimmed});
    auto restore = [unit] {
        unit->Transform()->LocalScale({1, 1, 1});
        unit->Color(Engine::Color::White());
    };
    _pulseTweenSequence = Sequence::Create();
    _pulseTweenSequence.AppendCallback({this, &Clock::PlayAudioTimeUnitEmpty})
        .AppendInterval(Beat)
        .Append(Engine::ScaleTo(unit->Transform(), {1.15f, 1.15f, 1}, Beat))
        .Join(Engine::FadeTo(unit, 1, Beat))
        .Append(Engine::ScaleTo(unit->Transform(), {1, 1, 1}, Beat))
        .Join(Engine::FadeTo(unit, Dimmed, Beat))
        .Loops(Engine::Tween::Endless)
        .OnKill({unit.Get(), restore});
}

void Clock::StopWarnUseOfTimeUnit() { _pulseTweenSequence.Kill(); }

Sequence& Clock::OpenSequence() {
    if (!_tweenSequence.IsPlaying()) _tweenSequence = Sequence::Create();
    return _tweenSequence;
}

Sequence Clock::Flash(int slot, const Icon& sprite, void (Clock::*playSound)()) {
    const Engine::Ref<Engine::Image> glow = _glows.at(slot);
    return Sequence::Create()
        .AppendCallback({glow.Get(), [glow, sprite] { glow->Sprite(sprite); }})
        .AppendCallback({this, playSound})
        .Append(Engine::FadeTo(glow, 1, HalfFlash))
        .Join(Engine::ScaleTo(glow->Transform(), {1.5f, 1.5f, 1.5f}, HalfFlash))
        .Append(Engine::FadeTo(glow, 0, HalfFlash))
        .Join(Engine::ScaleTo(glow->Transform(), {1, 1, 1}, HalfFlash));
}

Sequence Clock::Spend(int slot) {
    return Flash(slot, _whiteGlow, &Clock::PlayAudioTimeUnitSpent)
        .Insert(HalfFlash, Engine::FadeTo(_freeUnits.at(slot), 0, 0));
}

void Clock::PlayAudioTimeUnitSpent() { Audio::AudioManager::Controller()->PlayAudioEvent(_timeSpendAudio, true); }
void Clock::PlayAudioTimeUnitEmpty() { Audio::AudioManager::Controller()->PlayAudioEvent(_timeWarningAudio, true); }
