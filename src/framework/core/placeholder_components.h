#pragma once

#include "engine/core/component.h"

// Scenes carry these; they do nothing.

class IUIController : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};

class UIController : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};

class SimpleStateTransition : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};
