#include "engine/app/launch_options.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/types/number_text.h"
#include "engine/types/text.h"

namespace Engine {
namespace {

struct TextOption {
    std::string Name;
    std::string LaunchOptions::*Value;
};

const TextOption TextOptions[] = {
    {"--picture", &LaunchOptions::Picture}, {"--scene", &LaunchOptions::Scene}, {"--content", &LaunchOptions::Content},
    {"--console", &LaunchOptions::Console}, {"--data", &LaunchOptions::Data},
};

double ParseSeconds(const std::string& text) {
    std::optional<double> seconds = ParseReal(text);
    if (!seconds || !(*seconds >= 0)) throw std::invalid_argument("--seconds needs a number, not \"" + text + "\"");
    return *seconds;
}

int ParseSeed(const std::string& text) {
    if (std::optional<int> seed = ParseInteger(text)) return *seed;
    throw std::invalid_argument("--seed needs a whole number, not \"" + text + "\"");
}

Window::Size ParseSize(const std::string& text) {
    constexpr Window::Size Least = Window::LeastSize;
    constexpr int Most = 8192;
    const std::size_t cross = text.find('x');
    const int width = ParseInteger(text.substr(0, cross)).value_or(0);
    const int height = cross != std::string::npos ? ParseInteger(text.substr(cross + 1)).value_or(0) : 0;
    if (width >= Least.Width && height >= Least.Height && std::max(width, height) <= Most) return {width, height};
    throw std::invalid_argument(fmt::format("--size needs something from {}x{} to {}x{}, not \"{}\"", Least.Width,
                                            Least.Height, Most, Most, text));
}

const TextOption& TextOptionNamed(const std::string& option) {
    std::vector<std::string> names = {"--help",     "--check",   "--describe", "--headless",
                                      "--debugger", "--seconds", "--seed",     "--size"};
    for (const TextOption& known : TextOptions) {
        if (known.Name == option) return known;
        names.push_back(known.Name);
    }
    throw std::invalid_argument("There is no option \"" + option + "\" - Closest match is \"" +
                                std::string(ClosestName(option, names)) + "\"");
}

}  // namespace

LaunchOptions LaunchOptions::Parse(const std::vector<std::string>& arguments) {
    LaunchOptions options;
    auto argument = arguments.begin();
    auto takeValue = [&](const std::string& option) {
        if (argument == arguments.end() || argument->empty()) throw std::invalid_argument(option + " needs a value");
        return *argument++;
    };
    while (argument != arguments.end()) {
        const std::string option = *argument++;
        if (option == "--help") options.Help = true;
        else if (option == "--check") options.Check = true;
        else if (option == "--debugger") options.Debugger = true;
        else if (option == "--describe")
            options.Describe = argument == arguments.end() || argument->starts_with("--") ? "" : *argument++;
        else if (option == "--headless") options.Headless = true;
        else if (option == "--seconds") options.Seconds = ParseSeconds(takeValue(option));
        else if (option == "--seed") options.Seed = ParseSeed(takeValue(option));
        else if (option == "--size") options.Size = ParseSize(takeValue(option));
        else options.*TextOptionNamed(option).Value = takeValue(option);
    }
    if (options.Headless && !options.Seconds && options.Console.empty() && !options.Help)
        throw std::invalid_argument("--headless needs --seconds or --console, or it would never end");
    return options;
}

const char* const LaunchOptions::HelpText = R"(Options:
  --headless          no window: the picture is kept in memory, and time passes as fast as it can
  --size WxH          of the window; the game takes the largest part of it that is twice as high as wide
  --seconds N         end after N seconds
  --picture FILE.png  save the last picture
  --scene NAME        begin with this scene instead of "Bootup"
  --content DIR       a further content folder, searched first
  --console FILE      play by the lines of this file
  --seed N            the same number gives the same chances; without a window it is 1 unless given
  --data DIR          where preferences and saved games live
  --check             read all content, tell what is wrong with it, and end
  --debugger          let F12 open the debugger, as it does with --content or --console
  --describe [TYPE]   show what scenes and rules can say of a type, or list all types
  --help              show this

Console lines:
  tap PLACE   drag PLACE PLACE [SECONDS]   down PLACE   move PLACE   up   key NAME   type TEXT   talk [N ...]
  until CONDITION   expect CONDITION   wait SECONDS   targets   picture FILE.png   restart   quit
  and every command of the game's own console. docs/plays.md tells more.
)";

}  // namespace Engine
