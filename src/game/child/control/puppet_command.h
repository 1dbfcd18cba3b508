#pragma once

#include <memory>
#include <string>

#include "framework/commands/abstract_command_handler.h"

namespace Engine {
struct ModelMotion;
}

namespace Tovrik::Wrenfold::Model {

/// Lets a scene act on the child: "Live2D/PlayMotion", "Live2D/SetMood", "Live2D/SetParam", and
/// "Live2D/ResetParamsFromMotion", which lets go of the parameters that a motion file names. All names are the friendly
/// ones of `PuppetDictionaryMapping`.
class PuppetCommand : public Vantor::Commands::AbstractCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("motionValue", &PuppetCommand::_motionValue)
            .Field("moodValue", &PuppetCommand::_moodValue)
            .Field("paramName", &PuppetCommand::_paramName)
            .Field("paramValue", &PuppetCommand::_paramValue)
            .Field("priority", &PuppetCommand::_priority)
            .Field("motionFile", &PuppetCommand::_motionFile);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    std::string _motionValue, _moodValue, _paramName;
    float _paramValue = 0;
    /// A motion is always forced at least.
    int _priority = 0;
    std::shared_ptr<const Engine::ModelMotion> _motionFile;
};

}  // namespace Tovrik::Wrenfold::Model
