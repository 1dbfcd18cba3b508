#pragma once

#include <string>

namespace Vantor {
class GamePropertyCondition;
}

namespace Tovrik::Wrenfold {

/// Why the condition on a global property can never hold, whatever happens in the story: it has no operator, or a value
/// that the property never has. Empty when it can, and for a property that does not exist. It serves waits, events,
/// texts and the things of rooms alike.
std::string WhyItNeverHolds(const Vantor::GamePropertyCondition& condition);

}  // namespace Tovrik::Wrenfold
