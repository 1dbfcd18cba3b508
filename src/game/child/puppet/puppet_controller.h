#pragma once

#include <string_view>

#include "engine/core/component.h"
#include "engine/maths/vector.h"

/// Tells the models where the pointer is while it is held down, and starts expressions and motions on the current one.
class PuppetController : public Engine::Component {
  public:
    /// A forced motion waits for the one that plays.
    static bool AreMotionsQueued();
    static bool IsPuppetSetup();

    // Nothing happens until it is set up.
    static void SetModel(std::string_view expression, std::string_view motion);
    static void SetModelMotion(std::string_view motion, int priority);
    static void SetModelExpression(std::string_view expression);

    void EngineFirstFrame() override;
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type&) {}

  private:
    Engine::Vector2 _lastPosition;
};

/// Goes on to the next model with each press of the mouse, for a scene that shows several.
class ButtonChangeModel : public Engine::Component {
  public:
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type&) {}
};

/// Marks the object that is moved from room to room.
class ReparentPuppet : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};
