#pragma once

namespace Tovrik::Wrenfold {

void RegisterCalendar();

}  // namespace Tovrik::Wrenfold
