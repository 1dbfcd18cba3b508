/*
 * Adds, replaces or unloads a list of scenes, chosen by one mode. SceneCommand holds the authored
 * list and mode and copies them into a LoadScenes when its table is built; running that passes
 * them on to the scene service.
 */
#pragma once

#include <string>
#include <vector>

#include "framework/commands/abstract_command_handler.h"

namespace Vantor::Commands {

enum class SceneCommandLoadMode { Additive, Replace, Subtract };

/// The work is a task of the scene service: whoever runs it may be in a scene that goes.
class LoadScenes : public AbstractCommand {
  public:
    LoadScenes(std::vector<std::string> scenes, SceneCommandLoadMode mode)
        : _scenes(std::move(scenes)), _loadSceneMode(mode) {}

  protected:
    void RunInternal() override;
    void Start();

  private:
    std::vector<std::string> _scenes;
    SceneCommandLoadMode _loadSceneMode;
};

class UnloadScenes : public LoadScenes {
  public:
    explicit UnloadScenes(std::vector<std::string> scenes)
        : LoadScenes(std::move(scenes), SceneCommandLoadMode::Subtract) {}
    // Calls Start directly, past the check for an empty list in RunInternal, so here a task is
    // started even for no scenes.
    void InternalUnloadScenes() { Start(); }
};

class SceneCommand : public AbstractCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_mode", &SceneCommand::_mode).Field("_scenes", &SceneCommand::_scenes);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    SceneCommandLoadMode _mode = SceneCommandLoadMode::Additive;
    std::vector<std::string> _scenes;
};

}  // namespace Vantor::Commands
