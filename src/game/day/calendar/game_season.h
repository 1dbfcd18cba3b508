#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"

namespace Tovrik::Wrenfold {

struct DayRange {
    int StartDay = 0, EndDay = 0;

    void UpdateDayRange(int start, int end) { *this = {start, end}; }
};

/// Lasts from its first day until the next one begins.
class GameSeason : public Vantor::Storage::AbstractRule {
  public:
    static std::shared_ptr<GameSeason> Create(std::string name, int startDay, int endDay,
                                              std::vector<std::string> macros) {
        auto season = std::make_shared<GameSeason>();
        season->Name(std::move(name));
        season->_startDay = startDay;
        season->_endDay = endDay;
        season->_macros = std::move(macros);
        return season;
    }

    int StartDay() const { return _startDay; }
    /// For authors only.
    int EndDay() const { return _endDay; }
    /// Run when it begins, and again for each game that is loaded in it.
    const std::vector<std::string>& Macros() const { return _macros; }

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute())
            .Field("StartDay", &GameSeason::_startDay)
            .Field("EndDay", &GameSeason::_endDay)
            .Field("Macros", &GameSeason::_macros);
    }

  private:
    int _startDay = 0, _endDay = 0;
    std::vector<std::string> _macros;
};

}  // namespace Tovrik::Wrenfold
