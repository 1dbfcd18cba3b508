#pragma once

#include <string>
#include <string_view>

#include "dialogue/vocabulary/game_dialogue_settings.h"
#include "framework/core/service.h"
#include "framework/rules/records/serialisable.h"
#include "game/day/away_state.h"
#include "game/day/changed_screen.h"
#include "game/day/day_messages.h"

class PuppetController;

namespace Vantor {
class GameProperty;
struct PositionChanged;
}  // namespace Vantor

namespace Tovrik::Wrenfold {

class PuppetRepositioner;
namespace Model {
struct GameState;
class ITimeEvent;
}  // namespace Model

/// The middle of a running game, made anew with the scene "Main". It starts the day, knows whether the child can be
/// talked to, finds the dialogue of a prompt, and keeps the items of a save.
class GameManager : public Vantor::Service<GameManager>,
                    public GameDialogueSettings,
                    public virtual IChangedScreen,
                    public virtual IChangedDay,
                    public virtual Vantor::IPersistant {
  public:
    static constexpr int TargetFPS = 30;
    static constexpr std::string_view ParentingStatisticsFormat =
        "Parenting style is {0}: Authoritative - {1}, Hopeful - {2}, Open - {3}";
    static constexpr int LengthOfStoryDayString = 3;
    static constexpr std::string_view StoryDayNamingPrefix = "Story_Day_";
    static constexpr std::string_view GlobalPromptsFilename = "GlobalPrompts";
    static constexpr std::string_view RemasterDialogueFilename = "RemasterDialogue";

    /// None between games. One made on demand would outlive them all, and push the real one aside.
    static Engine::Ref<GameManager> Instance();

    /// False, and reported, for a day without config or chapter.
    bool StartAtSpecificDay(int startDate, bool useDirectStartMacros, bool loadDayConfig);
    bool StartInMenu() const { return _startInMenu; }

    /// Fires the event of that node: today's, else a global one. False when there is none.
    bool TryRunPrompt(std::string_view promptName, bool queueIfCantRun);
    static bool TryFindDayEvent(std::string_view name, std::string& fullEventName);
    /// "Story_Day_007@Fishing"
    static std::string GetDayEventName(int day, std::string_view nodeName);
    /// Empty, and reported, when the number has more digits.
    static std::string ConvertIntegerToOrderableStringFormat(int value, int numOfPrefixZeros);

    // A dialogue starts only while all seven hold.
    bool IsPuppetActive() const;
    bool IsChildPresent() const { return _childLocation == _currentLocation; }
    bool CanTalkToChild() const;
    static bool CanTalkWhile(Model::AwayState state);
    bool IsChildPassive() const { return true; }
    bool IsNavigationNotDynamicallyLoading() const;
    bool NotShowingDrawing() const { return !IsFindableDrawingBeingShown(); }
    bool NotPlayingWithBall() const { return !IsBallBeingPlayedWith(); }
    bool CanDialogueRun() const { return IsPuppetActive() && IsChildPresent() && CanTalkToChild(); }

    // Both end with the game at the latest.
    static bool IsFindableDrawingBeingShown();
    static void SetIsFindableDrawingBeingShown(bool isShown);
    static bool IsBallBeingPlayedWith();
    static void SetIsBallBeingPlayedWith(bool isPlayedWith);

    static bool IsChildAwayStateIll(const Vantor::GameProperty& property);
    static bool IsChildAwayStateAvailable(const Vantor::GameProperty& property);
    static bool IsChildInteractionStateSleeping(const Vantor::GameProperty& property);

    static std::string GetParentingStatistics();
    /// Sets "Parenting" to the strongest score; a tie is `Open`.
    void RegisterOnParentingStrengthChange(Vantor::GameProperty& changed);

    Engine::Ref<PuppetController> Puppet();
    void SetupPuppet();

    /// Moves the clock's place, and the child, to that scene.
    void ChangedScreen(const std::string& sceneName) override;
    void ChangedDay(const std::string& /*dayRuleName*/) override {}
    void OnLunchtime(Model::ITimeEvent&) {}
    void OnMessagePacket(const Vantor::PositionChanged&) {}
    void OnAutoSave() {}

    // The items of a save (game_manager_saves.cpp).
    bool Save(Model::GameState& obj) const;
    /// False when a step failed; those before it stay done.
    bool Load(const Model::GameState& obj, int savefileDataModelVersion);
    const std::string& PersistantInstanceID() const override { return _persistentID; }
    void PersistantInstanceID(std::string id) override { _persistentID = std::move(id); }

    Engine::CallbackList<void()> onPlaceChanged;

    void EngineDestroyed() override;

    template <class Type>
    static void Describe(Type& type) {
        Service::Describe(type);
        type.Field("_persistentID", &GameManager::_persistentID)
            .Field("onPlaceChanged", &GameManager::onPlaceChanged)
            .Field("_startInMenu", &GameManager::_startInMenu)
            .Field("_startInMenuEditor", &GameManager::_startInMenuEditor)
            .Operation("TryRunPrompt", &GameManager::TryRunPrompt);
    }

  protected:
    void OnAwake() override;
    void OnStart() override;
    void OnGameLoaded() override;

  private:
    void ObserveProperties();
    void RestrictDialogues();
    void OnPlaceChanged(Vantor::GameProperty& place);
    void OnChildLocationChanged(Vantor::GameProperty& location);
    void OnChildAwayStateChanged(Vantor::GameProperty& state);
    void OnChapterChanged(Vantor::GameProperty& chapter);

    static void LoadV0(const Model::GameState& state);
    static void LoadV1(const Model::GameState& state);
    static void LoadV2(const Model::GameState& state);
    static void PatchV1ToV2();
    static void SaveUnlockedHistoricalPages(Model::GameState& state);
    static void LoadUnlockedHistoricalPages(const Model::GameState& state);

    std::string _persistentID = "GameManager";
    Engine::Ref<PuppetController> _puppetController;
    bool _startInMenu = false, _startInMenuEditor = false;
    std::string _currentLocation, _childLocation, _chapter;
    Model::AwayState _childAwayState = Model::AwayState::Available;
};

}  // namespace Tovrik::Wrenfold
