#include <cstdio>
#include <exception>

#include "engine/app/play.h"

int main(int count, char** arguments) {
    try {
        auto options = Engine::LaunchOptions::Parse({arguments + 1, arguments + count});
        if (options.Help) {
            std::fputs(Engine::LaunchOptions::HelpText, stdout);
            return 0;
        }
        Engine::Play({"Wrenfold", CONTENT_FOLDER, [] {}}, options);
        return 0;
    } catch (const std::exception& problem) {
        std::fprintf(stderr, "%s\n", problem.what());
        return 1;
    }
}
