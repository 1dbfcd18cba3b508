#pragma once

namespace Tovrik::Wrenfold {

/// The strongest of the player's three scores, in the global property "Parenting".
enum class ParentingStyle { Hopeful, Authoritative, Open };

}  // namespace Tovrik::Wrenfold
