#pragma once

#include <gmock/gmock.h>

#include "engine/ui/controls/button.h"
#include "engine/ui/events/pointers.h"
#include "engine/ui/label.h"
#include "tests/shipped_game.h"

/// The real game at its title, worked by the ends of its objects' paths.
class FrontEnd : public ShippedGame {
  public:
    using ShippedGame::ShippedGame;

    template <class T = Engine::RectTransform>
    static Engine::Ref<T> Find(const std::string& path) {
        for (const auto& found : Engine::FindComponents<T>())
            if (("/" + Engine::PathOf(found->GameObject().Get())).ends_with("/" + path)) return found;
        return nullptr;
    }
    [[nodiscard]] bool Shows(const std::string& path) {
        return RunUntil([&] { return bool(Find(path)); }, 300);
    }
    [[nodiscard]] bool Hides(const std::string& path) {
        return RunUntil([&] { return !Find(path); }, 300);
    }
    static std::string TextOf(const std::string& path) { return Find<Engine::Label>(path)->Text(); }

    /// Waits until nothing covers it.
    void Tap(const std::string& path) {
        auto isInFront = [&] {
            const auto rect = Find(path);
            return rect && Engine::Pointers::At(rect->Position().XY()) == rect->GameObject();
        };
        if (!RunUntil(isInFront, 300)) throw std::runtime_error(path + " cannot be tapped");
        Find<Engine::Button>(path)->OnClick();
        Frame();
    }
    void Choose(const std::string& language) {
        Tap("Title/Cog");
        Tap("Sheet/Language");
        Tap("Content/" + language);
    }
};
