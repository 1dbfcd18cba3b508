#include "game/child/traits/trait.h"

#include <fmt/core.h>

#include "dialogue/service/dialogue_service.h"
#include "engine/types/json.h"
#include "engine/types/text.h"
#include "framework/core/log.h"
#include "framework/core/refuse.h"
#include "game/day/game_manager.h"
#include "game/day/time/game_time_service.h"

namespace Tovrik::Wrenfold::Model {
namespace {

Trait::Lines TrimmedLines(const Trait::Lines& lines) {
    Trait::Lines trimmed;
    for (const std::string& line : lines) trimmed.emplace_back(Engine::Trimmed(line));
    return trimmed;
}

}  // namespace

std::shared_ptr<Trait> Trait::Create(std::string name, Model::EndsAfter endsAfter, bool isApplied, Lines labels,
                                     std::vector<TraitInfluencer> influences, std::vector<CharacterMode> disabledIn,
                                     const Lines& onStartMacros, const Lines& onFinishMacros) {
    auto trait = Create(std::move(name), MaxDuration, endsAfter, isApplied, std::move(labels), std::move(influences),
                        std::move(disabledIn), onStartMacros, onFinishMacros);
    trait->_isPersistent = true;
    return trait;
}

std::shared_ptr<Trait> Trait::Create(std::string name, float duration, Model::EndsAfter endsAfter, bool isApplied,
                                     Lines labels, std::vector<TraitInfluencer> influences,
                                     std::vector<CharacterMode> disabledIn, const Lines& onStartMacros,
                                     const Lines& onFinishMacros) {
    auto trait = std::make_shared<Trait>();
    trait->Name(std::move(name));
    trait->_duration = duration;
    trait->_endsAfter = endsAfter;
    trait->_isApplied = isApplied;
    trait->_labels = std::move(labels);
    trait->_influences = std::move(influences);
    trait->_disabledIn = std::move(disabledIn);
    trait->_onStartMacros = TrimmedLines(onStartMacros);
    trait->_onFinishMacros = TrimmedLines(onFinishMacros);
    return trait;
}

std::shared_ptr<Trait> Trait::Copy() const {
    return std::make_shared<Trait>(Engine::FromJson<Trait>(Engine::ToJson(*this)));
}

void Trait::OnPostProcess() {
    for (TraitInfluencer& influence : _influences) influence.PostProcess();
}

void Trait::Start(bool isRestart) {
    if (!isRestart) {
        if (_isApplied) return;
        const auto clock = Vantor::GameTimeService::Instance();
        _timeActive = 0;
        _dayApplied = clock->Day();
        _dayAppliedPeriod = Model::ProgressTracker::GetTimeOfDayPercentage(clock->PeriodOfDay());
    }
    _hasExpired = false;
    _isApplied = _isActive = true;
    _tracker = std::make_shared<Model::ProgressTracker>(_duration, _timeActive, _dayApplied, _dayAppliedPeriod,
                                                        [this] { Expire(); });
    if (!isRestart) RunMacros(_onStartMacros);
}

void Trait::StampIfUndated() {
    if (!_isApplied || _dayApplied != 0) return;
    _dayApplied = Vantor::GameTimeService::Instance()->Day();
    Start(true);
}

void Trait::Expire() {
    if (_hasExpired) return;
    // Whoever hears of the end, or a macro, may let go of the last share.
    const std::shared_ptr<Trait> alive = weak_from_this().lock();
    _hasExpired = true;
    _isActive = _isApplied = false;
    RunMacros(_onFinishMacros);
    OnCompletedOrStopped(*this);
    _tracker.reset();
}

void Trait::Progress() {
    if (_hasExpired) return;
    if (_tracker) _timeActive = _tracker->Elapsed();
    else Vantor::Log::ErrorOnce("Trait", Name() + ":Progress()", "Trait " + Name() + " has no ProgressTracker");
}

float Trait::GetProgress() const {
    if (_isPersistent) return 0;
    if (_hasExpired) return 1;
    if (_tracker) return _tracker->GetProgress();
    Vantor::Log::Error("Buff", "Buff has no progress tracker: " + Name());
    return 0;
}

std::string Trait::GetTimeRemainingString() const {
    return fmt::format("{:.7g}d / {:.7g}d ({:.7g}%)", GetTimeRemaining(), _duration, GetProgress() * 100);
}

std::string Trait::ToString() const {
    std::string influences;
    for (const TraitInfluencer& influence : _influences)
        influences +=
            fmt::format("{} {:+} for {}d\n", Engine::NameOf(influence.State), influence.Amount, influence.Duration);
    return fmt::format("Name: {0}\nDuration: {1}\nIsPersistent: {2}\nElapsed: {3}\nIsActive: {4}\nInfluences: \n{5}",
                       Name(), _duration, _isPersistent ? "True" : "False", _timeActive, _isActive ? "True" : "False",
                       influences);
}

void Trait::RunMacros(const Lines& lines) const {
    for (const std::string& line : lines) {
        const Vantor::MacroTokens tokens = Vantor::SplitMacroLine(line);
        const Vantor::DialogueMacroSettings& macros = Vantor::DialogueService::Instance()->Settings().MacroSettings;
        if (macros.Exists(tokens[0]))
            GameManager::Instance()->StartTask(macros.GetMacroExecutor(tokens[0])->Execute(tokens));
        else
            Vantor::Refuse("Buff", "Macro named: {} does not exist. Could not trigger macro in: {}", tokens[0], Name());
    }
}

}  // namespace Tovrik::Wrenfold::Model
