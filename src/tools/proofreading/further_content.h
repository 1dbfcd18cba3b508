#pragma once

namespace Tovrik::Wrenfold {

/// Tells the log what a further content folder does: how many of its files are new, how many stand in the place of
/// shipped ones, and which rules are missing for that.
void TellOfFurtherContent();

}  // namespace Tovrik::Wrenfold
