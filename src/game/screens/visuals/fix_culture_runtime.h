#pragma once

#include <locale>

namespace FixCultureRuntime {

/// Numbers, dates and letter case never follow the machine's language, whatever a library may have set.
inline void FixCulture() { std::locale::global(std::locale::classic()); }

}  // namespace FixCultureRuntime
