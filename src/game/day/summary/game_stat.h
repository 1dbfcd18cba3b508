#pragma once

#include <string>

#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"

namespace Tovrik::Wrenfold::Model {

/// How many of all players made one of a chapter's choices, from 0 to 100.
class GameStat : public Vantor::Storage::AbstractRule {
  public:
    /// "FirstChapter_1_GameStat" for the index 0. Empty, and reported, when there is no such choice.
    static std::string GetRuleName(const std::string& chapterRuleName, int index);

    /// As shipped.
    float Percentage() const { return _percentage; }
    /// The remote setting of its name, else as shipped.
    float RemotePercentage() const;
    /// There is such a setting: the figure is one of real players.
    bool IsTold() const;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute()).Field("Percentage", &GameStat::_percentage);
    }

  private:
    float _percentage = 0;
};

}  // namespace Tovrik::Wrenfold::Model
