#pragma once

#include <string>
#include <string_view>

namespace Engine {
class Object;
}

namespace Vantor {

/// Where the whole game reports: a line has a time stamp and a category, and may point at an object.
class Log {
  public:
    using Context = const Engine::Object*;

    /// Without a category it is GAME.
    static void Error(std::string_view message, Context context = nullptr);
    static void Error(std::string_view category, std::string_view message, Context context = nullptr);
    static void ErrorIf(std::string_view category, bool condition, std::string_view message, Context context = nullptr);
    /// Written twice at most for each id, the second time with the id.
    static void ErrorOnce(std::string_view category, std::string_view id, std::string_view message,
                          Context context = nullptr);

    /// "83.2500 SAVE: "
    static std::string GetPrefix(std::string_view category);
    static std::string GetTimeStampPrefix();
};

}  // namespace Vantor
