#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Tovrik::Wrenfold::Model {
class GameItem;
}

namespace Vantor {

enum class MandatoryType { Undefined, Activity, Label, Macro, Wait, Event, Dialogue };

/// One entry of the period's list of what must happen.
struct MandatoryActivity {
    MandatoryType type = MandatoryType::Undefined;
    /// As the day's config has it: "Craft BoxKit", "#Story_Day_001@Arrival".
    std::string fullName;
    /// Without marker and parameters; empty for a macro.
    std::string noParamName;
    /// An activity's parameters end with the first that names an item or a room.
    std::string gameItemParam, navigationParam;
    int priority = 0;
    std::vector<std::string> otherParams;

    /// It waits for the player to do something.
    bool IsActivityOrLabel() const { return type == MandatoryType::Activity || type == MandatoryType::Label; }
    bool IsCalled(std::string_view key) const { return fullName == key || noParamName == key; }
    std::shared_ptr<Tovrik::Wrenfold::Model::GameItem> GetGameItemIfAny() const;
    /// Sees to it that the player can get the entry's item, and marks it as required.
    void HandleGameItemParameterActivity(bool isNext) const;
    /// The story asks for it no more.
    void ReleaseGameItem() const;
};

}  // namespace Vantor
