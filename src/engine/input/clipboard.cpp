/*
 * Reads and writes the desktop's clipboard while SDL's video part runs, and otherwise a text kept
 * in the state of the run.
 */
#include "engine/input/clipboard.h"

#include <SDL.h>

#include "engine/core/runtime.h"

namespace Engine {
namespace {

struct OwnClipboard {
    std::string Text;
};

}  // namespace

std::string ReadClipboard() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return RunState<OwnClipboard>().Text;
    char* text = SDL_GetClipboardText();
    const std::string copy = text ? text : "";
    // SDL leaves its text to the caller to free.
    SDL_free(text);
    return copy;
}

void WriteClipboard(const std::string& text) {
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
    else RunState<OwnClipboard>().Text = text;
}

}  // namespace Engine
