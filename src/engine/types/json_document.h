#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/types/json_value.h"

namespace Engine {

/// A text is no JSON; the message says where.
class JsonError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A parsed JSON text. Bytes that are no UTF-8 are replaced, never a reason to refuse it.
class JsonDocument {
  public:
    /// A text with room for so many bytes more is parsed where it lies.
    static constexpr std::size_t Padding = 64;

    /// `name` is what messages call the text, a file as a rule. Throws `JsonError`.
    explicit JsonDocument(std::string text, std::string name = {});
    ~JsonDocument();
    JsonDocument(JsonDocument&&) noexcept;
    JsonDocument& operator=(JsonDocument&&) noexcept;

    JsonValue Root() const;

    /// For messages: "Scenes/Main.json:12: Objects[0].Name".
    std::string PlaceOf(JsonValue value) const;

  private:
    struct Parsed;
    std::unique_ptr<Parsed> _parsed;
};

}  // namespace Engine
