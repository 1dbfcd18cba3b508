#include "game/screens/clock/temp_clock.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "engine/motion/tweens/interface_tweens.h"
#include "engine/motion/tweens/transform_tweens.h"
#include "game/day/time/game_time_service.h"
#include "game/day/time/major_time_period.h"

using Vantor::GameTimeService;

namespace Tovrik::Wrenfold::Model {

void TempClock::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    ForceUpdate();
}

void TempClock::ForceUpdate() {
    GameTimeService::Instance()->OnGameTimeChanged.Renew({this, &TempClock::OnDayTimeChanged});
    Show(0);
    _moves.Complete();
}

void TempClock::Show(float seconds) {
    _moves.Kill();
    _moves = Engine::Sequence::Create();
    MoveTo(_moves, seconds);
    UpdateIcon();
}

void TempClock::MoveTo(Engine::Sequence& moves, float seconds) {
    Engine::Vector3 angles = _pointer->EulerAngles();
    angles.Z = GetMajorRotation() - GetMinorRotation();
    moves.Append(Engine::RotateTo(_pointer, angles, seconds))
        .Join(Engine::FillTo(_overlay, std::abs(angles.Z) / 360, seconds));
}

float TempClock::GetMajorRotation() const {
    return CurrentPeriod() == Clock::Period::Night ? 0 : -90.f * std::max(Clock::IconIndexOf(CurrentPeriod()), 0);
}

Clock::Period TempClock::CurrentPeriod() { return GameTimeService::Instance()->PeriodOfDay(); }

float TempClock::SpentShare() {
    const auto rule = GameTimeService::Instance()->GetMajorTimePeriod();
    if (!rule || rule->NumMinorPeriods() <= 0) return 0;
    return static_cast<float>(GameTimeService::Instance()->MinorPeriod() - 1) / rule->NumMinorPeriods();
}

void TempClock::ShowPeriod(Engine::Ref<Engine::Image> image, const Clock::Icons& icons) {
    const int index = std::max(Clock::IconIndexOf(CurrentPeriod()), 0);
    if (image && index < std::ssize(icons)) image->Sprite(icons[index]);
}

}  // namespace Tovrik::Wrenfold::Model

void TempWiredClock::MoveTo(Engine::Sequence& moves, float seconds) {
    Engine::Vector3 angles = _pointer->LocalEulerAngles();
    angles.Z = PointerRotation();
    moves.Append(Engine::RotateLocalTo(_pointer, angles, seconds))
        .Join(Engine::FillTo(_overlay, Offset(), seconds))
        .Join(Engine::FillTo(_secondOverlay, GetMajorRotation(), seconds));
    UpdateTimePeriodImage();
}

int TempWiredClock::GetPeriodNum() const { return std::max(Clock::IconIndexOf(CurrentPeriod()), 0) + 1; }

float TempWiredClock::Offset() const {
    // Where the marks of the dial's picture lie, for each unit.
    constexpr float Morning[] = {0, 0.347f, 0.638f}, Day[] = {0, 0.306f, 0.5f, 0.705f}, Evening[] = {0, 0.5f};
    const std::span<const float> marks[] = {Morning, Day, Day, Evening};
    const int period = Clock::IconIndexOf(CurrentPeriod()), unit = GameTimeService::Instance()->MinorPeriod() - 1;
    if (period < 0) return 0;
    return unit >= 0 && unit < std::ssize(marks[period]) ? marks[period][unit] : 1;
}

void TempWiredClock::PopulateColorArray() {
    if (_overlayColors.empty())
        _overlayColors = {{53, 118, 134, 1}, {38, 90, 146, 1}, {202, 176, 60, 1}, {90, 48, 59, 1}};
}

void TempWiredClock::UpdateTimePeriodImage() {
    PopulateColorArray();
    ShowPeriod(_timePeriodImage, _timePeriods);
    const int period = Clock::IconIndexOf(CurrentPeriod());
    if (period < 0 || period >= std::ssize(_overlayColors)) return;
    const Engine::Color tint = _overlayColors[period];
    _overlay->Color({tint.R / 256, tint.G / 256, tint.B / 256, _overlay->Color().A});
}

void SwitchClocks::SwitchClock(int num) {
    const Engine::Ref<Engine::SceneObject> chosen = _clocks.at(num);
    for (const auto& clock : _clocks) clock->Active(false);
    if (auto dial = chosen->GetComponentInChildren<Tovrik::Wrenfold::Model::TempClock>(Engine::Search::WithInactive))
        dial->ForceUpdate();
    chosen->Active(true);
}
