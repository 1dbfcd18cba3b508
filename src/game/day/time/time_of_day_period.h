#pragma once

namespace Vantor::GameTime {

/// The major periods of a day. Each is a bit, and a later one is larger.
enum class TimeOfDayPeriod {
    Undefined = 0,
    Morning = 1,
    Noon = 2,
    Afternoon = 4,
    Evening = 8,
    EveningOvertime = 16,
    Night = 32
};

}  // namespace Vantor::GameTime
