#pragma once

#include "engine/core/task.h"
#include "game/day/activities/activity.h"
#include "game/day/taken_child.h"

namespace Vantor {
class GameProperty;
struct MandatoryActivity;
}  // namespace Vantor

namespace Tovrik::Wrenfold {
class GroupedNavigation;
class Navigation;
}  // namespace Tovrik::Wrenfold

namespace Tovrik::Wrenfold::Model {

/// Takes a while: it is started, and runs when it is stopped. Only the `ActivityService` does either.
class StartableActivity : public PromptActivity {
  public:
    const Texts& OnStartMacros() const { return _onStartMacros; }
    const Texts& OnStopMacros() const { return _onStopMacros; }
    /// It starts by itself when it becomes the first mandatory entry.
    bool AutoStart() const { return _autoStart; }

    /// With the mandatory entry that asks for it, or none.
    virtual void Start(const Vantor::MandatoryActivity* mandatory) = 0;
    virtual void Stop() = 0;
    /// Its entry is gone from the day's list: takes back what `Prepare` did.
    virtual void Withdraw() {}

    using PromptActivity::FillValues;
    void FillValues(Texts onStartMacros, Texts onStopMacros, bool autoStart);

    template <class Type>
    static void Describe(Type& type) {
        PromptActivity::Describe(type);
        type.Field("OnStartMacros", &StartableActivity::_onStartMacros)
            .Field("OnStopMacros", &StartableActivity::_onStopMacros)
            .Field("AutoStart", &StartableActivity::_autoStart);
    }

  protected:
    void RunStartMacros();
    /// Once it has started. Leaves out those that move a child whom the story has sent elsewhere meanwhile.
    void RunOwn(Texts macros);
    void RunStopMacros() { RunOwn(_onStopMacros); }

  private:
    TakenChild _child;
    Texts _onStartMacros, _onStopMacros;
    bool _autoStart = false;
};

/// Shows the mails that its entry names, "ReadMail GaleMail", and stops after the last.
class MailActivity : public StartableActivity {
  public:
    void Prepare() override;
    void Start(const Vantor::MandatoryActivity* mandatory) override;
    void Stop() override;
    void Withdraw() override;

  private:
    Engine::Task DisplayMails(Texts mails);

    Engine::TaskHandle _display;
};

/// Begins with a walk to another room.
class StartableJumpNavActivity : public StartableActivity {
  public:
    /// The name of a `NavigationActivity`.
    const std::string& JumpToNav() const { return _jumpToNav; }

    void Start(const Vantor::MandatoryActivity* mandatory) override;
    void Stop() override { RunStopMacros(); }

    using StartableActivity::FillValues;
    void FillValues(std::string jumpToNav) { _jumpToNav = std::move(jumpToNav); }

    template <class Type>
    static void Describe(Type& type) {
        StartableActivity::Describe(type);
        type.Field("JumpToNav", &StartableJumpNavActivity::_jumpToNav);
    }

  private:
    std::string _jumpToNav;
};

/// Hide and seek: picks one room of the group that `Navigation` names, for the player to find.
class RandomNavActivity : public StartableActivity {
  public:
    const Texts& OnFoundNavMacros() const { return _onFoundNavMacros; }
    const Texts& OnWrongNavMacros() const { return _onWrongNavMacros; }
    /// When the player leaves the room in which the child was found.
    const Texts& OnLeftNavMacros() const { return _onLeftNavMacros; }
    /// The global property that holds the room's rule name meanwhile.
    const std::string& TargetLocationPropertyName() const { return _targetLocationPropertyName; }
    /// Finding the room ends it.
    bool AutoComplete() const { return _autoComplete; }

    void Prepare() override;
    void Start(const Vantor::MandatoryActivity* mandatory) override;
    void Stop() override;

    using StartableActivity::FillValues;
    void FillValues(Texts onFoundNavMacros, Texts onWrongNavMacros, std::string targetLocationPropertyName,
                    bool autoComplete);

    template <class Type>
    static void Describe(Type& type) {
        StartableActivity::Describe(type);
        type.Field("OnFoundNavMacros", &RandomNavActivity::_onFoundNavMacros)
            .Field("OnWrongNavMacros", &RandomNavActivity::_onWrongNavMacros)
            .Field("OnLeftNavMacros", &RandomNavActivity::_onLeftNavMacros)
            .Field("TargetLocationPropertyName", &RandomNavActivity::_targetLocationPropertyName)
            .Field("AutoComplete", &RandomNavActivity::_autoComplete);
    }

  private:
    std::shared_ptr<Wrenfold::Navigation> ChooseTarget(const GroupedNavigation& group,
                                                       const Vantor::MandatoryActivity* mandatory);
    void OnPlaceChanged(Vantor::GameProperty& place);
    void OnTimedOut();
    void PublishTarget(const std::string& name) const;

    std::shared_ptr<Wrenfold::Navigation> _targetNavigation;
    bool _isActive = false, _isPlayerWhereFound = false;
    Texts _onFoundNavMacros, _onWrongNavMacros, _onLeftNavMacros;
    std::string _targetLocationPropertyName;
    bool _autoComplete = false;
};

}  // namespace Tovrik::Wrenfold::Model
