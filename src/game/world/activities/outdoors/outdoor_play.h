#pragma once

#include <string_view>

/// What the games at the lake and in the wood have in common.
namespace Tovrik::Wrenfold::OutdoorPlay {

/// That of the activity's rule, if there is such a rule and it has one.
void OfferTutorial(std::string_view activityName);
/// When the game is over.
void WithdrawTutorial(std::string_view activityName);
/// A prompt that cannot be said now is dropped, unless it is to be queued.
void Prompt(std::string_view promptName, bool queueIfCantRun = false);

}  // namespace Tovrik::Wrenfold::OutdoorPlay
