#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"

namespace Tovrik::Wrenfold {

/// What crises and thresholds have in common: the child is in one or not, which a global property shows and a save
/// keeps, and macros run on the way in and out.
class HopeRule : public Vantor::Storage::AbstractRule {
  public:
    using Lines = std::vector<std::string>;

    bool HasEntered() const { return _hasEntered; }
    const Lines& EnterMacros() const { return _enterMacros; }
    const Lines& ExitMacros() const { return _exitMacros; }
    std::string IsActiveAndEnabledPropertyName() const { return "Is" + Name(); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute())
            .Field("EnterMacros", &HopeRule::_enterMacros)
            .Field("ExitMacros", &HopeRule::_exitMacros)
            .Field("HasEntered", &HopeRule::_hasEntered);
    }

  protected:
    /// Nothing happens when that is so already.
    void HasEntered(bool hasEntered);
    /// Goes on from the property that a save brought, or makes it, listed under that heading.
    void Resume(std::string_view heading);

    Lines _enterMacros, _exitMacros;

  private:
    bool _hasEntered = false;
};

}  // namespace Tovrik::Wrenfold
