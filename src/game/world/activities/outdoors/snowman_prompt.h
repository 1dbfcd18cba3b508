#pragma once

#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/labels.h"
#include "game/world/activities/outdoors/outdoor_play.h"

/// The child speaks of the snowman, but only on the day on which the story asks for one.
class SnowmanPrompt : public Engine::Component {
  public:
    void RunPrompt() {
        using namespace Tovrik::Wrenfold;
        if (Vantor::GlobalProperties::Get("Day", 0) == SnowmanDay) OutdoorPlay::Prompt(Prompts::MadeSnowman, true);
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Operation("RunPrompt", &SnowmanPrompt::RunPrompt);
    }

  private:
    static constexpr int SnowmanDay = 158;
};
