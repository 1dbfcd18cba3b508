#pragma once

namespace Tovrik::Wrenfold {

/// Makes every type of the game known that data may name, folder by folder.
void RegisterGame();

}  // namespace Tovrik::Wrenfold
