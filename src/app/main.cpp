/*
 * Starts the game from the command line. `FixCulture` runs before anything else, and the two
 * registrations are handed to the engine as `prepare` instead of being called here. Asking for
 * help prints the text and starts no game. Exceptions from reading the options or from playing end
 * in a message and exit code 1.
 */
#include <cstdio>
#include <exception>

#include "engine/app/play.h"
#include "game/register_game.h"
#include "game/screens/visuals/fix_culture_runtime.h"
#include "tools/proofreading/further_content.h"
#include "tools/proofreading/proofreader.h"

int main(int count, char** arguments) {
    FixCultureRuntime::FixCulture();
    const auto prepare = [] {
        Tovrik::Wrenfold::RegisterGame();
        Tovrik::Wrenfold::TellOfFurtherContent();
    };
    try {
        auto options = Engine::LaunchOptions::Parse({arguments + 1, arguments + count});
        if (options.Help) std::fputs(Engine::LaunchOptions::HelpText, stdout);
        else Engine::Play({"Wrenfold", CONTENT_FOLDER, prepare, Tovrik::Wrenfold::PrintProofs}, options);
        return 0;
    } catch (const std::exception& problem) {
        std::fprintf(stderr, "%s\n", problem.what());
        return 1;
    }
}
