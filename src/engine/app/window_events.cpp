/*
 * Drains SDL's event queue and turns what matters into either an `InputEvent` or a call on the
 * application. The public Take hands the events one by one to the private one, which sorts them by
 * type and sends player input through Feed, where presses outside the picture are dropped. Pointer
 * places are turned into picture coordinates on the way. Focus and pause each pass a flag, so the
 * application hears of changes and not of repeats.
 */
#include "engine/app/window_events.h"

#include <SDL.h>

#include "engine/core/application.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/window.h"
#include "engine/input/input.h"

namespace Engine {
namespace {

using Kind = InputEvent::Kind;

void Feed(InputEvent event) {
    // What waits outside the picture to slide in cannot be pressed through the bars.
    const Screen& screen = Drawing::Current().Screen();
    const Rect picture{0, 0, float(screen.Width()), float(screen.Height())};
    // Moves and releases pass wherever they are, so a press that began in the picture can still
    // end when the pointer has left it.
    if (event.What == Kind::PointerDown && !picture.Contains(event.Position)) return;
    RunState<Input>().Feed(std::move(event));
}

const Window& TheWindow() { return *Drawing::Current().Screen().Window(); }

Vector2 PlaceOf(float x, float y) { return TheWindow().ToPicture({x, y}); }

// SDL gives a finger's place as shares of the window, from 0 to 1, but the mouse's in window
// coordinates, hence a conversion of its own. The id is cut to 16 bits before 1 is added, so id 0
// becomes finger 1.
void FeedFinger(Kind kind, const SDL_TouchFingerEvent& finger) {
    const Vector2 place = TheWindow().SharesToPicture({finger.x, finger.y});
    // The mouse is finger 0.
    Feed({kind, place, static_cast<int>(finger.fingerId & 0xffff) + 1});
}

constexpr struct {
    Uint8 Button;
    const char* Action;
} Actions[] = {
    {SDL_CONTROLLER_BUTTON_A, "Enter"},
    {SDL_CONTROLLER_BUTTON_B, "Escape"},
    {SDL_CONTROLLER_BUTTON_X, "ActionButton"},
    {SDL_CONTROLLER_BUTTON_Y, "ActionTopButton"},
    {SDL_CONTROLLER_BUTTON_DPAD_UP, "UpButton"},
    {SDL_CONTROLLER_BUTTON_DPAD_DOWN, "DownButton"},
    {SDL_CONTROLLER_BUTTON_DPAD_LEFT, "LeftButton"},
    {SDL_CONTROLLER_BUTTON_DPAD_RIGHT, "RightButton"},
    {SDL_CONTROLLER_BUTTON_LEFTSHOULDER, "LeftNavigation"},
    {SDL_CONTROLLER_BUTTON_RIGHTSHOULDER, "RightNavigation"},
};

void FeedButton(Uint8 button) {
    for (const auto& known : Actions)
        if (known.Button == button) Feed({.What = Kind::ActionDown, .Text = known.Action});
}

void FeedAxis(const SDL_ControllerAxisEvent& axis) {
    // A stick that is let go does not come to rest exactly in the middle.
    constexpr int RestingZone = 8000;
    // Values from -7999 to 7999 count as 0, while 8000 gives about 0.24 and 32767 gives 1.
    float value = std::abs(axis.value) < RestingZone ? 0 : axis.value / 32767.f;
    if (axis.axis == SDL_CONTROLLER_AXIS_LEFTX)
        Feed({.What = Kind::AxisMoved, .Position = {value, 0}, .Text = "UIHorizontal"});
    // SDL counts a stick pulled down as positive, so the sign is turned to make up positive. The
    // value sits in X for both axes.
    if (axis.axis == SDL_CONTROLLER_AXIS_LEFTY)
        Feed({.What = Kind::AxisMoved, .Position = {-value, 0}, .Text = "UIVertical"});
}

}  // namespace

WindowEvents::WindowEvents() {
    // Fingers are told apart here; as mouse events they would come twice.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    // SDL counts how often a subsystem is started, so the destructor has to give back this one
    // start.
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
}

WindowEvents::~WindowEvents() { SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER); }

void WindowEvents::Take() {
    for (SDL_Event event; SDL_PollEvent(&event);) Take(event);
}

void WindowEvents::Take(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            return Application::Current().Quit();
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) Focus(true);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) Focus(false);
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) Pause(true);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) Pause(false);
            return;
        case SDL_MOUSEMOTION:
            return Feed({Kind::PointerMoved, PlaceOf(event.motion.x, event.motion.y)});
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                Feed({event.type == SDL_MOUSEBUTTONDOWN ? Kind::PointerDown : Kind::PointerUp,
                      PlaceOf(event.button.x, event.button.y)});
            return;
        case SDL_MOUSEWHEEL:
            // The position holds wheel steps here and not a place, so it is not converted.
            return Feed({Kind::Scrolled, {event.wheel.preciseX, event.wheel.preciseY}});
        case SDL_FINGERDOWN:
            return FeedFinger(Kind::PointerDown, event.tfinger);
        case SDL_FINGERMOTION:
            return FeedFinger(Kind::PointerMoved, event.tfinger);
        case SDL_FINGERUP:
            return FeedFinger(Kind::PointerUp, event.tfinger);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return Feed({.What = event.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp,
                         .Key = static_cast<Key>(event.key.keysym.sym)});
        case SDL_TEXTINPUT:
            return Feed({.What = Kind::Typed, .Text = event.text.text});
        case SDL_CONTROLLERDEVICEADDED:
            // SDL sends the buttons and axes of a controller only once it is open. In this event
            // `which` is a device index, as the open call wants it.
            SDL_GameControllerOpen(event.cdevice.which);
            return;
        case SDL_CONTROLLERBUTTONDOWN:
            return FeedButton(event.cbutton.button);
        case SDL_CONTROLLERAXISMOTION:
            return FeedAxis(event.caxis);
    }
}

// The flag starts as true, so a first gain of focus is not passed on, but a first loss is.
void WindowEvents::Focus(bool hasFocus) {
    if (_hasFocus == hasFocus) return;
    _hasFocus = hasFocus;
    Application::Current().Focus(hasFocus);
}

void WindowEvents::Pause(bool isPaused) {
    if (_isPaused == isPaused) return;
    _isPaused = isPaused;
    Application::Current().Pause(isPaused);
}

}  // namespace Engine
