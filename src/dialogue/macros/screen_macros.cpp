// The macros for panels and the child's model.

#include <fmt/ranges.h>

#include <algorithm>

#include "dialogue/macros/macro_arguments.h"
#include "engine/types/number_text.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/rules/collections/rule_util.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_dictionary_mapping.h"
#include "game/child/puppet/puppet_manager.h"
#include "presentation/panels/abstract_named_panel.h"

namespace Tovrik::Wrenfold::Macro {
namespace {

using Vantor::AbstractNamedPanel;

std::vector<std::string> AllPanelNames() {
    std::vector<std::string> names;
    for (const auto& panel : Vantor::Game::FindAll<AbstractNamedPanel>()) names.push_back(panel->Name());
    return names;
}

std::string NoSuchPanel(const std::string& name) {
    return fmt::format("No Panel named '{}' found, closest match is '{}'", name,
                       Vantor::RuleUtil::FindClosestMatch(name, AllPanelNames()));
}

void SetPanelEnabled(const Tokens& tokens, bool isEnabled) {
    if (tokens.size() != 2 && tokens.size() != 3) {
        ScriptError("Macro", "{} macro does not have the correct parameter length (expected 2-3) but got: {}",
                    isEnabled ? "SHOW" : "HIDE", fmt::join(tokens, ", "));
        return;
    }
    const bool hasPrefix = tokens.size() == 3;
    const std::string name = hasPrefix ? tokens[2] + "_" + tokens[1] : tokens[1];
    if (const auto panel = Vantor::Game::Find<AbstractNamedPanel>(name)) panel->SetEnabled(isEnabled);
    else if (isEnabled && hasPrefix)
        ScriptError("Macro", "No Panel named '{}' found panels:\n{}", name, fmt::join(AllPanelNames(), "\n"));
    else Vantor::LogScriptError("Macro", NoSuchPanel(name));
}

}  // namespace

void Panel::Show(const Tokens& tokens) { SetPanelEnabled(tokens, true); }
void Panel::Hide(const Tokens& tokens) { SetPanelEnabled(tokens, false); }

void Panel::Toggle(const Tokens& tokens) {
    const auto panel = Vantor::Game::Find<AbstractNamedPanel>(Argument(tokens, 1));
    if (!panel) throw std::invalid_argument(NoSuchPanel(tokens[1]));
    panel->ToggleEnabled();
}

void Puppet::ParamDirectly(const Tokens& tokens) {
    const std::string& id = Argument(tokens, 1);
    const std::optional<double> value = Engine::ParseReal(Argument(tokens, 2));
    if (!value)
        return Vantor::Log::Warn(
            fmt::format("Can't parse {} to float when trying to modify Puppet parameter {}", tokens[2], id));
    const auto hasId = [&](const auto& entry) { return entry.second == id; };
    if (std::ranges::none_of(PuppetDictionaryMapping::PuppetParameterDictionary(), hasId))
        return Vantor::Log::Warn(id + "is an invalid param name for modifying the Puppet character");
    if (auto* model = PuppetManager::FindModel()) model->UpdateParam(id, static_cast<float>(*value));
}

}  // namespace Tovrik::Wrenfold::Macro
