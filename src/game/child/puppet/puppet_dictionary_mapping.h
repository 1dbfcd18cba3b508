#pragma once

#include <string>
#include <string_view>

#include "engine/core/ordered_map.h"
#include "game/child/mood.h"

/// From the friendly names that content uses to those of the model's files. Letter case counts.
struct PuppetDictionaryMapping {
    using Table = Engine::OrderedMap<std::string, std::string>;

    /// MidSad is "F18.exp.json".
    static const Engine::OrderedMap<Tovrik::Wrenfold::Mood, std::string>& PuppetMoodToFileDictionary();
    /// "Mid sad" is "F18".
    static const Table& PuppetMoodDictionary();
    /// "Cry_sobbing" is the group "CRY_SOBBING".
    static const Table& PuppetMotionDictionary();
    /// "Mud Left" is "PARAM_MUD_LEFT".
    static const Table& PuppetParameterDictionary();
};

namespace Sodal::Puppet::PuppetUtil {

/// Empty for a value that is no mood.
std::string ExpressionEnumToExpressionFile(Tovrik::Wrenfold::Mood mood);
/// The first mood that shows the expression of a friendly name; false for an unknown one.
bool TryGetMood(std::string_view friendlyName, Tovrik::Wrenfold::Mood& mood);
/// As the table has it, else in capitals with "_" between its words.
std::string MotionNameToGroup(std::string_view name);

}  // namespace Sodal::Puppet::PuppetUtil
