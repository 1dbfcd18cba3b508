#pragma once

#include <string>
#include <vector>

#include "engine/core/runtime.h"

namespace Sodal {

/// The texts of a JSON list among the resources; none, and reported, where there is no such list.
std::vector<std::string> LoadConstants(const std::string& resourcePath);

/// A fixed vocabulary of the content, in the resource of its own name, read once:
/// `struct Labels : ConstantsLoader<Labels> {};` and `Labels::Values()`.
template <class T>
class ConstantsLoader {
  public:
    static T& Instance() { return Engine::RunState<T>(); }
    static const std::vector<std::string>& Values() { return Instance()._values; }
    static std::string ResourcePath() { return std::string(Engine::TypeOf<T>().ShortName()); }

  private:
    std::vector<std::string> _values = LoadConstants(ResourcePath());
};

}  // namespace Sodal
