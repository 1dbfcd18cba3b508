#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/types/type_info.h"

namespace Tovrik::Wrenfold::Model {
class IDayConfig;
}

/// What the console, the debugger and the validators share.
namespace Tovrik::Wrenfold::DevTool {

using Names = std::vector<std::string>;

inline constexpr std::string_view Category = "Dev-Tool";

/// A warning that is written.
void Warn(std::string_view message);

/// The first of that day, or none.
std::shared_ptr<Model::IDayConfig> FindDayConfig(int day);
/// With its configuration and its mandatory activities.
void StartDay(int day);
/// Ends the dialogue that runs, so that whoever waits for it goes on.
void CancelDialogue();
/// Runs a macro of scripts across frames, as a dialogue would. False for a keyword that scripts do not have.
bool StartDialogueMacro(const Names& tokens);

Names MemberNames(const Engine::TypeInfo& enumeration);
Names ActivitiesAndLabels();

template <class TMap>
Names KeysOf(const TMap& map) {
    Names keys;
    for (const auto& entry : map) keys.push_back(entry.first);
    return keys;
}
template <class TMap>
Names ValuesOf(const TMap& map) {
    Names values;
    for (const auto& entry : map) values.push_back(entry.second);
    return values;
}

}  // namespace Tovrik::Wrenfold::DevTool
