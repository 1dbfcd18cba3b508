#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Engine {

/// Keeps secrets out of the clear, with a random key in a file of the data folder that only the user can read.
///
///     const std::optional<std::string> stored = RunState<KeyStore>().Seal(token);
///
/// The key is made when it is first needed; a run without a data folder keeps it in memory.
class KeyStore {
  public:
    /// Encrypted and authenticated, as Base64. None, and logged, when no key can be stored.
    std::optional<std::string> Seal(std::string_view secret);
    /// None for a text that was changed, or sealed with another key.
    std::optional<std::string> Open(std::string_view sealed);

  private:
    bool LoadKey();
    bool MakeKey();

    std::string _key;
};

}  // namespace Engine
