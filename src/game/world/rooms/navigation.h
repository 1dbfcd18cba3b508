#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/task.h"
#include "framework/rules/records/abstract_rule.h"
#include "game/world/rooms/i_navigation.h"

namespace Vantor {
class GameProperty;
}

namespace Tovrik::Wrenfold {

using NavigationChangedEvent = Engine::CallbackList<void(INavigation&)>;

/// A place where the player can be. Whether it is unlocked lives in a global property, and is saved with that.
///
///     Navigation::Find("Kitchen")->ChangeToNavigation();
class Navigation : public Vantor::Storage::AbstractRule,
                   public virtual INavigation,
                   public std::enable_shared_from_this<Navigation> {
  public:
    using Texts = std::vector<std::string>;

    std::string NavigationPropertyName;
    /// Names the prompts that may keep the player from leaving.
    std::string LeaveRoomName;
    std::string ParentNavigationName;
    std::string AmbientSound, AmbientSoundEvening;
    /// Run each time that the player comes.
    Texts RunMacros;
    /// Its scene below "Locations/", and the value of "Place" while the player is here.
    std::string SceneName;
    /// It has a back button, which leads to its parent.
    bool IsSubRoom = false;
    /// Run when it is locked with the player inside, with the child and without.
    Texts InsideOnLockMacros, InsideOnLockNoChildMacros;
    bool KeepSceneLoadedAfterLeaving = false;
    /// Rooms that keep this one loaded as long as they are.
    Texts DontUnloadIfAnySceneLoaded;
    NavigationChangedEvent OnUnlock, OnLock;

    static std::shared_ptr<Navigation> Create(std::string name, std::string sceneName, std::string parentNavigationName,
                                              bool isSubRoom, bool keepSceneLoadedAfterLeaving,
                                              Texts dontUnloadIfAnySceneLoaded, std::string ambientSound,
                                              std::string ambientSoundEvening, Texts runMacros,
                                              std::string navigationPropertyName, Texts insideOnLockMacros,
                                              Texts insideOnLockNoChildMacros);
    /// By the name of its rule. None for a group, as for a name that no rule has.
    static std::shared_ptr<Navigation> Find(std::string_view name);
    /// The same for a name in a list of another rule, where none is a mistake to report.
    static std::shared_ptr<Navigation> FindListed(const std::string& name, const std::string& listingRule);
    /// The first whose scene that is: the room of a value of "Place".
    static std::shared_ptr<Navigation> FindByScene(std::string_view sceneName);

    /// A room or a group, or none.
    std::shared_ptr<INavigation> ParentNavigation() const { return _parentNavigation.lock(); }
    /// None when no global property has that name.
    std::shared_ptr<Vantor::GameProperty> NavigationProperty() const;
    std::string IsUnlockedPropertyName() const { return Name() + "IsUnlocked"; }

    /// Its parents too.
    void Unlock() override;
    void UnlockOnly();
    /// Only while its parents are.
    bool IsUnlocked() const override;
    /// Whatever its parents are.
    bool IsUnlockedItself() const;
    void Lock() override;
    void RegisterOnUnlock(const NavigationChangedEvent::Entry& listener) { OnUnlock.Renew(listener); }
    void RegisterOnLock(const NavigationChangedEvent::Entry& listener) { OnLock.Renew(listener); }

    /// Takes the player here: at once when the scene is loaded, else after loading it. Does nothing while another room
    /// is being loaded; when the scene cannot be, the player stays.
    void ChangeToNavigation();
    static bool IsNavigationSwitchInProgress();
    /// Gives up the room that is being loaded: its game is over.
    static void CancelNavigationSwitch();

    /// "Locations/Kitchen"
    std::string ScenePath() const { return "Locations/" + SceneName; }
    bool IsLoaded() const;
    /// Only tells the scene service.
    void SetAsUnloaded() const;
    bool AreDontUnloadConditionsMet() const;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Field("NavigationPropertyName", &Navigation::NavigationPropertyName)
            .Field("LeaveRoomName", &Navigation::LeaveRoomName)
            .Field("ParentNavigationName", &Navigation::ParentNavigationName)
            .Field("AmbientSound", &Navigation::AmbientSound)
            .Field("AmbientSoundEvening", &Navigation::AmbientSoundEvening)
            .Field("RunMacros", &Navigation::RunMacros)
            .Field("SceneName", &Navigation::SceneName)
            .Field("IsSubRoom", &Navigation::IsSubRoom)
            .Field("InsideOnLockMacros", &Navigation::InsideOnLockMacros)
            .Field("InsideOnLockNoChildMacros", &Navigation::InsideOnLockNoChildMacros)
            .Field("KeepSceneLoadedAfterLeaving", &Navigation::KeepSceneLoadedAfterLeaving)
            .Field("DontUnloadIfAnySceneLoaded", &Navigation::DontUnloadIfAnySceneLoaded);
    }

  protected:
    void OnPreProcess() override;
    void OnPostProcess() override;

  private:
    void ResolveParent();
    Engine::Task LoadAndEnter();
    void Enter();

    std::weak_ptr<INavigation> _parentNavigation;
};

}  // namespace Tovrik::Wrenfold
