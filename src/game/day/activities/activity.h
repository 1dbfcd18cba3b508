#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"
#include "framework/rules/records/label_extensions.h"

namespace Tovrik::Wrenfold::Model {

/// Something the player does that the day counts. Whether it may run, and its time, are the `ActivityService`'s
/// business: `ActivityService::Instance()->RunActivity("Bake")`.
class Activity : public Vantor::Storage::AbstractRule,
                 public virtual Sodal::ILabelled,
                 public std::enable_shared_from_this<Activity> {
  public:
    using Texts = std::vector<std::string>;

    /// None without a rule of that name.
    static std::shared_ptr<Activity> Find(std::string_view name);
    /// Nor when it is of another kind.
    template <class TKind>
    static std::shared_ptr<TKind> Find(std::string_view name) {
        return std::dynamic_pointer_cast<TKind>(Find(name));
    }

    /// The rule name of its room, or empty.
    const std::string& Navigation() const { return _navigation; }
    const std::string& Tutorial() const { return _tutorial; }
    /// The global property that remembers that the tutorial was shown.
    const std::string& TutorialProperty() const { return _tutorialProperty; }
    const Texts& RunMacros() const { return _runMacros; }
    /// In time units.
    int Cost() const { return _cost; }
    const Texts& Labels() const override { return _labels; }
    const Texts& LabelList() const { return _labels; }
    /// It is free right after a costed activity that lists one of these too.
    const Texts& SharedCostWithLabel() const { return _sharedCostWithLabel; }
    const Texts& Restrictions() const { return _restrictions; }
    bool IsRunning() const { return _isRunning; }
    void IsRunning(bool isRunning) { _isRunning = isRunning; }
    bool HasRun() const { return _hasRun; }
    virtual float GetProgress() const { return 0; }

    /// It is mandatory next: opens its room and points the player there.
    virtual void Prepare();
    /// Its effects, once its time is spent.
    virtual void Run();
    /// Once in a game.
    virtual void TryPromptTutorialIfAny();
    /// For when the player has had enough of it: the card would lie over what comes next. One that nobody has seen yet
    /// is shown another time.
    void WithdrawTutorial() const;

    /// For tools that write rules.
    void FillValues(std::string name, std::string navigation, int cost, Texts labels, Texts sharedCostWithLabel,
                    Texts restrictions, Texts runMacros, std::string tutorial, std::string tutorialProperty);

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute())
            .Field("Navigation", &Activity::_navigation)
            .Field("Tutorial", &Activity::_tutorial)
            .Field("TutorialProperty", &Activity::_tutorialProperty)
            .Field("RunMacros", &Activity::_runMacros)
            .Field("Cost", &Activity::_cost)
            .Field("_labels", &Activity::_labels)
            .Field("SharedCostWithLabel", &Activity::_sharedCostWithLabel)
            .Field("Restrictions", &Activity::_restrictions);
    }

  protected:
    void OnInitialise() override;
    static void RunLines(const Texts& macros);

  private:
    std::string _navigation, _tutorial, _tutorialProperty;
    Texts _runMacros;
    int _cost = 0;
    Texts _labels, _sharedCostWithLabel, _restrictions;
    bool _isRunning = false, _hasRun = false;
};

/// Takes the player to its room.
class NavigationActivity : public Activity {
  public:
    void Run() override;
};

/// While it is mandatory next, it can keep the player from other things, and say why.
class PromptActivity : public Activity {
  public:
    /// By the name of what the player tried, or "Default".
    using PromptTable = Engine::OrderedMap<std::string, std::string>;

    static constexpr std::string_view NoNotification = "DefaultNotification";

    /// Activities, labels, and "Leave" with the rule name of a room.
    const Texts& BlockedAccess() const { return _blockedAccess; }
    /// Names of game events.
    const PromptTable& PromptDialogue() const { return _promptDialogue; }
    /// Names of notes, for when the child cannot talk.
    const PromptTable& PromptNotification() const { return _promptNotification; }

    bool Blocks(const Activity& tried, std::string_view currentRoom) const;
    /// Reminds the player, who tried something else.
    void Prompt(std::string_view tried) const;
    /// For what has no time to spare, whatever comes next.
    static void AskToWait();

    using Activity::FillValues;
    void FillValues(Texts blockedAccess, PromptTable promptDialogue, PromptTable promptNotification);

    template <class Type>
    static void Describe(Type& type) {
        Activity::Describe(type);
        type.Field("BlockedAccess", &PromptActivity::_blockedAccess)
            .Field("PromptDialogue", &PromptActivity::_promptDialogue)
            .Field("PromptNotification", &PromptActivity::_promptNotification);
    }

  protected:
    void OnInitialise() override;

  private:
    Texts _blockedAccess;
    PromptTable _promptDialogue, _promptNotification;
};

}  // namespace Tovrik::Wrenfold::Model
