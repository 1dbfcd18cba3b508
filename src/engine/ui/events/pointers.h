#pragma once

#include <vector>

#include "engine/core/scene_object.h"
#include "engine/ui/events/pointer_event.h"

namespace Engine {

class Input;

/// Tells objects what mouse and fingers do to them.
///
/// What is on top gets the event, or else the nearest object above it in the tree that listens: every component there
/// that plays the role. In the world only such objects are met that listen or belong to one that does.
class Pointers {
  public:
    /// What the pointer would meet there, in pixels from the lower left.
    static Ref<SceneObject> At(Vector2 pixels);
    /// Whether the mouse, or the first finger, is over an element of the interface.
    bool IsOverInterface() const;

    /// Something else has come to light: another press where the last one was is not meant for it, and reaches nobody
    /// for so long. One that is under way clicks nothing.
    void Rest(double seconds = 0.6);
    bool IsRestingAt(Vector2 pixels) const;

    /// Once a frame.
    void Step(const Input& input);

  private:
    /// One finger, or the mouse.
    struct Pointer {
        int Finger;
        Vector2 Position;
        Ref<SceneObject> Hit;
        std::uint64_t SeenChanges = 0;
        /// What it is over: the hit object and all above it.
        std::vector<Ref<SceneObject>> Over;

        Vector2 PressPosition;
        Ref<SceneObject> PressHit;
        /// Who was told that it went down, who waits for a click, and who for a drag or is being dragged.
        Ref<SceneObject> Pressed, Clicked, Dragged;
        bool IsDragging = false, FollowsAtOnce = false;
    };

    Pointer& Of(int finger);
    static PointerEvent EventOf(const Pointer& pointer, Ref<SceneObject> hit);

    static void Move(Pointer& pointer, Vector2 position);
    static void Enter(Pointer& pointer);
    static void Press(Pointer& pointer);
    static void Drag(Pointer& pointer, Vector2 delta);
    static void Release(Pointer& pointer);
    static void Leave(Pointer& pointer);
    static void LetUp(Pointer& pointer);

    std::vector<Pointer> _pointers;
    /// Where the input last had the mouse.
    Vector2 _mouse;
    /// Of any finger: now, and when something else came to light.
    Vector2 _lastPress, _restsAt;
    /// In real time.
    double _restsUntil = 0;
};

}  // namespace Engine
