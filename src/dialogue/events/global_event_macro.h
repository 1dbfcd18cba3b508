/*
 * Ties a list of macros to a game event as a rule record. The rule's own name is the name of the
 * event, and `GlobalEventsService` builds its table of macros from it.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"

namespace Tovrik::Wrenfold {

/// The macros that run whenever the game event of its name fires.
class GlobalEventMacro : public Vantor::Storage::AbstractRule, public virtual Vantor::Storage::INicelyNamed {
  public:
    // The event name becomes the rule's `Name`, which has to match the fired message exactly,
    // letter case included.
    static std::shared_ptr<GlobalEventMacro> Create(std::string eventName, std::string niceName,
                                                    std::vector<std::string> macros) {
        auto rule = std::make_shared<GlobalEventMacro>();
        rule->Name(std::move(eventName));
        rule->_niceName = std::move(niceName);
        rule->_macros = std::move(macros);
        return rule;
    }

    const std::vector<std::string>& Macros() const { return _macros; }
    // The service copies the macros into its table on first use, so a later change here does not
    // reach it.
    void Macros(std::vector<std::string> macros) { _macros = std::move(macros); }
    const std::string& NiceName() const override { return _niceName; }
    void NiceName(std::string name) override { _niceName = std::move(name); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute())
            .Field("Macros", &GlobalEventMacro::_macros)
            .Field("NiceName", &GlobalEventMacro::_niceName);
    }

  private:
    std::vector<std::string> _macros;
    std::string _niceName;
};

}  // namespace Tovrik::Wrenfold
