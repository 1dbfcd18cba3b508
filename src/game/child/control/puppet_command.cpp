/*
 * Defines the commands that play motions, set the mood and change or remove parameters of the
 * child's model. CreateCommandList ties each to its name and to the members that supply its
 * arguments. Commands that need the model look it up when they run, not when they are made, and
 * skip that step if there is none.
 */
#include "game/child/control/puppet_command.h"

#include "engine/model/model_motion.h"
#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_app_define.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_dictionary_mapping.h"
#include "game/child/puppet/puppet_manager.h"

namespace Tovrik::Wrenfold::Model {
namespace {

using Vantor::Commands::AbstractCommand;

class PuppetPlayMotionCommand : public AbstractCommand {
  public:
    // PRIORITY_FORCE is the lower bound: a smaller priority is raised to it, a greater one is
    // kept.
    PuppetPlayMotionCommand(std::string motion, int priority)
        : _motion(std::move(motion)), _priority(std::max(priority, PuppetAppDefine::PRIORITY_FORCE)) {}

  private:
    void RunInternal() override {
        // An unknown motion is only logged; the start is still tried with the group made from its
        // name.
        if (!PuppetDictionaryMapping::PuppetMotionDictionary().contains(_motion))
            Vantor::Log::Error("Live2D", "Motion did not exist in the Motion list: '" + _motion + "'");
        if (PuppetAppModel* model = PuppetManager::FindModel())
            model->StartRandomMotion(Sodal::Puppet::PuppetUtil::MotionNameToGroup(_motion), _priority);
    }

    std::string _motion;
    int _priority;
};

class PuppetSetMoodCommand : public AbstractCommand {
  public:
    explicit PuppetSetMoodCommand(std::string mood) : _mood(std::move(mood)) {}

  private:
    void RunInternal() override {
        // A known name is stored as a Mood and ends the command here. An unknown one is logged and
        // stored as plain text, so readers of "Mood" can meet either kind.
        if (Mood mood; Sodal::Puppet::PuppetUtil::TryGetMood(_mood, mood))
            return Vantor::GlobalProperties::Set("Mood", mood);
        Vantor::Log::Error("Live2D", "Mood did not exist in the expression list: '" + _mood + "'");
        Vantor::GlobalProperties::Set("Mood", _mood);
    }

    std::string _mood;
};

class PuppetSetParamCommand : public AbstractCommand {
  public:
    PuppetSetParamCommand(std::string parameter, float value) : _parameter(std::move(parameter)), _value(value) {}

  private:
    void RunInternal() override {
        // Unknown parameters are dropped without a message, and before the count, so they never
        // add a plaster.
        if (!PuppetDictionaryMapping::PuppetParameterDictionary().contains(_parameter)) return;
        // Only a value of exactly 1 counts, and it counts again each time. Setting 0 does not
        // lower the count. No model is needed for this.
        if (_value == 1 && _parameter.find("Plaster") != std::string::npos)
            Vantor::GlobalProperties::Add("PlasterCount", 1, true);
        if (PuppetAppModel* model = PuppetManager::FindModel()) model->UpdateNamedParam(_parameter, _value);
    }

    std::string _parameter;
    float _value;
};

class PuppetResetParamsFromMotion : public AbstractCommand {
  public:
    explicit PuppetResetParamsFromMotion(std::shared_ptr<const Engine::ModelMotion> motion)
        : _motion(std::move(motion)) {}

  private:
    void RunInternal() override {
        PuppetAppModel* model = PuppetManager::FindModel();
        if (!model || !_motion) return;
        // Removes each parameter that the motion has a track for, whatever its present value.
        for (const Engine::ModelMotion::Track& track : _motion->Tracks) model->RemoveParam(track.Parameter);
    }

    std::shared_ptr<const Engine::ModelMotion> _motion;
};

}  // namespace

PuppetCommand::CommandTable PuppetCommand::CreateCommandList() {
    // Starting from the base's table keeps the commands it already holds.
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    table.Add<PuppetPlayMotionCommand>("Live2D/PlayMotion", _motionValue, _priority);
    table.Add<PuppetSetMoodCommand>("Live2D/SetMood", _moodValue);
    table.Add<PuppetSetParamCommand>("Live2D/SetParam", _paramName, _paramValue);
    table.Add<PuppetResetParamsFromMotion>("Live2D/ResetParamsFromMotion", _motionFile);
    return table;
}

}  // namespace Tovrik::Wrenfold::Model
