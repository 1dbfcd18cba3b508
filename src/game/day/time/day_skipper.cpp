#include "game/day/time/day_skipper.h"

#include "framework/core/refuse.h"

namespace Tovrik::Wrenfold::Model {

void DaySkipper::DisableIfInvalid() {
    const int from = _daySkipFrom, to = _daySkipTo;
    if (from == 0 || to == 0) _daySkipFrom = _daySkipTo = -1;
    if (!IsValid())
        Vantor::Refuse("Rule", "DaySkipper of name {} has invalid values in from ({})/to({}) fields", Name(), from, to);
}

}  // namespace Tovrik::Wrenfold::Model
