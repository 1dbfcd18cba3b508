#pragma once

#include <string>
#include <vector>

#include "engine/core/application.h"
#include "engine/core/scene_object.h"
#include "engine/plays/console_script.h"

/// A small world for a test: clocks that are stepped by hand, nothing stored, log lines kept instead of printed.
class Stage {
  public:
    explicit Stage(Engine::ApplicationSettings settings = {})
        : App([&] {
              settings.SteppedByHand = true;
              return settings;
          }()) {
        App.Log.Echo = false;
    }

    void Frame(double seconds = 0.1) { App.Frame(seconds); }
    /// As many frames as fit.
    void Run(double seconds, double each = 0.1) {
        for (double left = seconds; left > each / 2; left -= each) Frame(each);
    }

    /// Plays lines as docs/plays.md has them, at 30 frames a second. Gives the failure, or an empty text.
    [[nodiscard]] std::string Play(const std::string& lines) {
        Engine::ConsoleScript script("play", lines);
        for (script.Next(); !script.IsOver(); script.Next()) Frame(1. / 30);
        return script.Failure();
    }

    /// On a new object of that name.
    template <class T>
    Engine::Ref<T> Add(const std::string& name = "Object", Engine::Ref<Engine::Transform> parent = nullptr) {
        return Engine::SceneObject::Create(name, parent)->template AddComponent<T>();
    }

    std::vector<std::string> Errors() const { return Lines(Engine::LogLevel::Error); }
    std::vector<std::string> Warnings() const { return Lines(Engine::LogLevel::Warning); }

    Engine::Application App;

  private:
    std::vector<std::string> Lines(Engine::LogLevel level) const {
        std::vector<std::string> lines;
        for (const auto& entry : App.Log.Entries())
            if (entry.Level == level) lines.push_back(entry.Text);
        return lines;
    }
};
