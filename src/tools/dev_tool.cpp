/*
 * Shared helpers act on the running game through its services and gather names to choose from.
 * They keep no state of their own: each call asks for the current instance, so starting a day or a
 * macro needs those services to be there.
 */
#include "tools/dev_tool.h"

#include "dialogue/interpreter/dialogue.h"
#include "dialogue/service/dialogue_service.h"
#include "framework/core/log.h"
#include "game/day/activities/activity.h"
#include "game/day/game_manager.h"
#include "game/day/time/day_config.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold::DevTool {

void Warn(std::string_view message) { Vantor::Log::Warn(Vantor::Log::LogVerbosity::INFO, Category, message); }

std::shared_ptr<Model::IDayConfig> FindDayConfig(int day) {
    for (const auto& config : WrenfoldRules::Get<Model::IDayConfig>())
        if (config->Day() == day) return config;
    return nullptr;
}

void StartDay(int day) { Vantor::GameTimeService::Instance()->UpdateDate(day, true, true); }

void CancelDialogue() {
    const auto dialogue = Vantor::Dialogue::Instance();
    // Without a running dialogue nobody is told of an end.
    if (!dialogue || !dialogue->IsRunning()) return;
    dialogue->ForceStop();
    Vantor::Dialogue::Listeners().OnChatComplete("Canceled");
}

bool StartDialogueMacro(const Names& tokens) {
    // The first token is the keyword, and at() throws on an empty list. For {"wait", "2"} the
    // lookup uses "wait", and the executor receives both tokens. True means started, not finished.
    const auto executor = Vantor::DialogueService::Instance()->Settings().MacroSettings.GetMacroExecutor(tokens.at(0));
    if (executor) GameManager::Instance()->StartTask(executor->Execute(tokens));
    return executor != nullptr;
}

Names MemberNames(const Engine::TypeInfo& enumeration) {
    Names names;
    for (const Engine::Enumerator& member : enumeration.Enumerators()) names.emplace_back(member.Name);
    return names;
}

Names ActivitiesAndLabels() {
    Names names = WrenfoldRules::GetKeys<Model::Activity>();
    // Labels follow all the keys and are not merged: activities a and b that share the label x
    // give a, b, x, x.
    for (const auto& activity : WrenfoldRules::Get<Model::Activity>())
        names.insert(names.end(), activity->Labels().begin(), activity->Labels().end());
    return names;
}

}  // namespace Tovrik::Wrenfold::DevTool
