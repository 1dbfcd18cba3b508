#pragma once

namespace Tovrik::Wrenfold {

void RegisterSchool();

}  // namespace Tovrik::Wrenfold
