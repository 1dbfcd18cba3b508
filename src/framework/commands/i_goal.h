#pragma once

#include <string_view>

#include "framework/commands/command_roles.h"
#include "framework/events/messages/message_roles.h"
#include "framework/rules/records/data_model.h"
#include "framework/rules/records/storage.h"

namespace Vantor {

enum class GoalState { Inactive, Running, Paused, Complete, Failed };

class ICancelable {
  public:
    virtual ~ICancelable() = default;
    virtual void Cancel() = 0;
};

/// Something that is completed later than it was begun, and says so with the message `GoalCompleted` and its name. Few
/// goals need more than a name and `Run`, so the rest has defaults.
class IGoal : public virtual Storage::IStorage,
              public virtual ICategory,
              public virtual Commands::ICommand,
              public virtual ICancelable,
              public virtual IPauseable {
  public:
    // These three throw where a goal does not support them.
    virtual GoalState State() const;
    /// Another goal takes its place.
    virtual void Override(IGoal& by);
    void Cancel() override;

    /// None.
    const std::string& Category() const override;
    /// Ignoring case.
    virtual bool IsInCategory(std::string_view category) const;

    void PreProcess() override {}
    void Process() override {}
    void PostProcess() override {}

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(Model::DataModelAttribute());
    }

  protected:
    [[noreturn]] void ThrowNotImplemented(std::string_view operation) const;
};

}  // namespace Vantor
