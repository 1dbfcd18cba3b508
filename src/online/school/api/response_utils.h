#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/text/letters.h"
#include "engine/types/json.h"

namespace Tovrik::Wrenfold::School {

/// Quotes nothing of the reply, which may hold a secret.
struct UnreadableReply : std::runtime_error {
    UnreadableReply() : std::runtime_error("The reply could not be read") {}
};

struct ResponseUtils {
    /// At most so many characters.
    static std::string_view Beginning(std::string_view text, int characters) {
        std::size_t end = 0;
        for (int i = 0; i < characters && end < text.size(); ++i) Engine::NextLetter(text, end);
        return text.substr(0, end);
    }

    /// What is inside the envelope {"data":…}. Throws `UnreadableReply` for a text that is too short to have one.
    static std::string GetStrippedData(const std::string& text) {
        if (text.size() < 9) throw UnreadableReply();
        return text.substr(8, text.size() - 9);
    }

    /// None unless all of it is JSON of that shape.
    template <class T>
    static std::optional<T> Read(std::string json) try {
        const Engine::JsonDocument document(std::move(json));
        Engine::JsonReader reader(document);
        T value{};
        if (!Engine::ValueTraits<T>::Read(reader, document.Root(), value) || !reader.Errors().empty()) return {};
        return value;
    } catch (const Engine::JsonError&) {
        return {};
    }

    template <class T>
    static T ReadPayload(const std::string& text) {
        std::optional<T> payload = Read<T>(GetStrippedData(text));
        if (!payload) throw UnreadableReply();
        return std::move(*payload);
    }
};

}  // namespace Tovrik::Wrenfold::School
