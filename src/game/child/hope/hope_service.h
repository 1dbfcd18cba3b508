#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/core/service.h"

class CrisisCondition;

namespace Vantor::GameTime {
enum class TimeOfDayPeriod;
}

namespace Tovrik::Wrenfold {

class HopeTreshold;

/// Begins the crises that held through a whole day, ends those that fail, and sums up the hope that they cost. What it
/// knows lies in global properties below "Hope/", so a game that is continued goes on as if it had never stopped.
class HopeService : public Vantor::Service<HopeService> {
  public:
    using Crises = std::vector<std::shared_ptr<CrisisCondition>>;

    /// As of the last change of the game's time.
    int HopeLost() const { return _hopeLost; }
    /// "EmptyNest(3) - Hunger(1)"
    std::string GetHopeLostDetailedInfo() const;
    bool IsInitialized() const { return _isInitialized; }
    const std::vector<std::shared_ptr<HopeTreshold>>& HopeTresholds() const { return _hopeTresholds; }
    const Crises& CrisisConditions() const { return _crisisConditions; }
    /// Those that have held all day so far.
    Crises PotentialCrisisConditions() const;

    /// Also enters and leaves the thresholds.
    void CalculateHope();
    void HandleNewMajorPeriod() { CheckAndUpdatePotentialCrisisConditions(); }

    void PreGameReset() override;
    void PostGameReset() override;

    template <class Type>
    static void Describe(Type& type) {
        Service::Describe(type);
        type.Operation("CalculateHope", &HopeService::CalculateHope);
    }

  protected:
    void OnGameLoaded() override;

  private:
    void OnGameTimeChanged();
    void CheckAndUpdatePotentialCrisisConditions();
    Engine::Task BeginNewDay();

    int _hopeLost = 0;
    bool _isInitialized = false;
    std::vector<std::shared_ptr<HopeTreshold>> _hopeTresholds;
    Crises _crisisConditions;
    Vantor::GameTime::TimeOfDayPeriod _previousMajorPeriod{};
};

}  // namespace Tovrik::Wrenfold
