#include "engine/ui/interface.h"

#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/input/input.h"
#include "engine/ui/canvas.h"

namespace Engine {

void Interface::Update() {
    if (_seenChanges == Running::Now->PictureChanges) return;
    for (Canvas* canvas : _canvases) canvas->Fit();
    for (Canvas* canvas : _canvases) canvas->ListElements();
    // What layouts have moved is in the lists already.
    _seenChanges = Running::Now->PictureChanges;
}

void Interface::FinishLoads() {
    const Screen& screen = Drawing::Current().Screen();
    const Vector2 size{float(screen.Width()), float(screen.Height())};
    if (size == _screenSize) return;
    _screenSize = size;
    PictureChanged();
    Update();
}

void Interface::Events() {
    const Input& input = RunState<Input>();
    Pointers.Step(input);
    Selection.Step(input);
}

}  // namespace Engine
