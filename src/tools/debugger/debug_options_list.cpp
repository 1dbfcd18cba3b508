// Which of `DebugOptions` the debugger lists, where and how.

#include "engine/debugger/debugger.h"
#include "engine/types/number_text.h"
#include "framework/util/text/text_form.h"
#include "tools/debugger/debug_options.h"
#include "tools/debugger/peek.h"
#include "tools/dev_tool.h"

namespace {

namespace DevTool = Tovrik::Wrenfold::DevTool;
using Engine::DebugOption;

/// Makes the debugger's options of the members, one category after the other.
class OptionList {
  public:
    using Action = void (DebugOptions::*)();

    /// What follows goes there, with that priority.
    OptionList& In(std::string category, int sortPriority = 0) {
        _category = std::move(category);
        _sortPriority = sortPriority;
        return *this;
    }

    OptionList& Button(const std::string& name, Action action) {
        Add(name).Run = [name, action] {
            if (MayAct(name)) (DebugOptions::Current().*action)();
        };
        return *this;
    }

    template <class T>
    OptionList& Value(const std::string& name, T DebugOptions::* field) {
        return Control<T>(name, field, [field](T value) { DebugOptions::Current().*field = value; });
    }
    template <class T>
    OptionList& Value(const std::string& name, T (DebugOptions::*get)() const, void (DebugOptions::*set)(T)) {
        return Control<T>(name, get, [name, set](T value) {
            if (MayAct(name)) (DebugOptions::Current().*set)(value);
        });
    }
    template <class T>
    OptionList& Shown(const std::string& name, T (DebugOptions::*get)() const) {
        return Control<T>(name, get, nullptr);
    }

    /// Both are about the value before.
    OptionList& Called(std::string displayName) {
        Options.back().DisplayName = std::move(displayName);
        return *this;
    }
    OptionList& Runs(const std::string& name, Action action) {
        Options.back().Utility = name;
        Button(name, action).Options.back().IsHidden = true;
        return *this;
    }

    std::vector<DebugOption> Options;

  private:
    /// In the menus there is no story to act on.
    static bool MayAct(const std::string& name) {
        if (DevTool::IsGameRunning() || name == "ChangeLanguage" || name == "CleanCacheOnNextBoot") return true;
        DevTool::Warn(name + " needs a running game");
        return false;
    }

    DebugOption& Add(const std::string& name) {
        return Options.emplace_back(DebugOption{.Name = name, .Category = _category, .SortPriority = _sortPriority});
    }

    template <class T, class TGet>
    OptionList& Control(const std::string& name, TGet get, std::function<void(T)> set) {
        DebugOption& option = Add(name);
        option.Get = [get] { return Vantor::TextForm(std::invoke(get, DebugOptions::Current())); };
        if constexpr (std::is_enum_v<T>) {
            option.What = DebugOption::Kind::Choice;
            option.Choices = DevTool::MemberNames(Engine::Described<T>());
            option.Set = [set](const std::string& text) { set(Engine::ParseEnum<T>(text).value()); };
        } else if constexpr (std::is_same_v<T, bool>) {
            option.What = DebugOption::Kind::Toggle;
            option.Set = [set](const std::string& text) { set(Engine::ParseBool(text).value()); };
        } else if constexpr (std::is_same_v<T, int>) {
            option.What = DebugOption::Kind::Number;
            option.Set = [set](const std::string& text) { set(Engine::ParseInteger(text).value()); };
        } else {
            option.What = DebugOption::Kind::Text;
            option.Set = set;
        }
        if (!set) option.Set = nullptr;
        return *this;
    }

    std::string _category;
    int _sortPriority = 0;
};

using Of = DebugOptions;

void ListGameplay(OptionList& list) {
    list.In("Gameplay").Button("UnlockAllNavigation", &Of::UnlockAllNavigation);
    list.Value("Navigation", &Of::Navigation).Runs("SwitchNavigation", &Of::SwitchNavigation);
    list.Button("ProgressTime", &Of::ProgressTime);
    list.Value("LanguageToUse", &Of::LanguageToUse).Runs("ChangeLanguage", &Of::ChangeLanguage);
    list.Value("MajorPeriod", &Of::MajorPeriod).Runs("SwitchMajorPeriod", &Of::SwitchMajorPeriod);
    list.Value<bool>("WaitDialogueMotions", &Of::WaitDialogueMotions, &Of::WaitDialogueMotions);
    list.Button("CancelDialogue", &Of::CancelDialogue);
    list.Button("PreviousDay", &Of::PreviousDay).Button("NextDay", &Of::NextDay);
    list.In("Gameplay", 3).Button("ClearCurrentMandatory", &Of::ClearCurrentMandatory);
    list.In("Gameplay", 4).Button("ClearAllMandatoryActivities", &Of::ClearAllMandatoryActivities);
    list.Button("OpenConsole", &Of::OpenConsole);
    list.In("Gameplay", 5).Value("NewDay", &Of::NewDay).Button("ChangeDay", &Of::ChangeDay);
    list.In("Default").Value<bool>("DisableLoseGame", &Of::DisableLoseGame, &Of::DisableLoseGame);
    list.In("Localisation").Button("CleanCacheOnNextBoot", &Of::CleanCacheOnNextBoot);
}

void ListQuickStart(OptionList& list) {
    int number = 0;
    for (OptionList::Action start : {&Of::StartChapter1, &Of::StartChapter2, &Of::StartChapter3, &Of::StartChapter4,
                                     &Of::StartChapter5, &Of::StartChapter6}) {
        ++number;
        list.In("QuickStart", number).Button("StartChapter" + std::to_string(number), start);
    }
}

void ListRemaster(OptionList& list) {
    list.In("Remaster").Value("Tutorial", &Of::Tutorial).Runs("RunTutorialNotification", &Of::RunTutorialNotification);
    list.Value("Note", &Of::Note).Runs("RunNoteNotification", &Of::RunNoteNotification);
    list.Value("RemasterItem", &Of::RemasterItem).Runs("GiveRemasterItem", &Of::GiveRemasterItem);
    list.Value("PickupItem", &Of::PickupItem).Called("Pick up item").Runs("GivePickupItem", &Of::GivePickupItem);
    list.Value("AnimalToMeet", &Of::AnimalToMeet).Called("Start animal encounter");
    list.Runs("SpawnAnimalEncounter", &Of::SpawnAnimalEncounter);
    list.In("Remaster", 5);
    list.Value<Of::DebugOptions_FishingRewards>("LastFishingReward", &Of::LastFishingReward, &Of::LastFishingReward);
    list.Value("Prompt", &Of::Prompt).Runs("RunPrompt", &Of::RunPrompt);
    list.In("Remaster", 6).Value("SpecialDay", &Of::SpecialDay).Runs("ChangeToSpecialDay", &Of::ChangeToSpecialDay);
    list.Value("HideLocation", &Of::HideLocation).Runs("HideAndSeek", &Of::HideAndSeek);
    list.Value("NewSeason", &Of::NewSeason).Runs("SetSeason", &Of::SetSeason);
}

void ListChild(OptionList& list) {
    list.In("Live2D").Value("MotionToPlay", &Of::MotionToPlay).Runs("PlayMotion", &Of::PlayMotion);
    list.Value<Tovrik::Wrenfold::Model::AwayState>("AwayState", &Of::AwayState, &Of::AwayState);
    list.Value<Of::PuppetOptions_Child>("ChangeChild", &Of::ChangeChild, &Of::ChangeChild);
    list.Button("AddSadBuff", &Of::AddSadBuff).Button("RemoveSadBuff", &Of::RemoveSadBuff);
    list.Button("AddAnxietyBuff", &Of::AddAnxietyBuff).Button("RemoveAnxietyBuff", &Of::RemoveAnxietyBuff);
    list.Button("SetChildAway", &Of::SetChildAway).Button("SetChildAvailable", &Of::SetChildAvailable);
}

void ListDebugging(OptionList& list) {
    list.In("Debugging").Shown("Day", &Of::Day);
    list.Button("AddCash", &Of::AddCash).Button("ShowCredits", &Of::ShowCredits);
    list.Value<bool>("ToggleFreeActivities", &Of::ToggleFreeActivities, &Of::ToggleFreeActivities);
    list.Button("LoseGame", &Of::LoseGame).Button("AddCraftingAndBakingItems", &Of::AddCraftingAndBakingItems);
    list.Button("AddAllShopItems", &Of::AddAllShopItems);
    list.Button("RandomizeOutfit", &Of::RandomizeOutfit).Button("CycleOutfit", &Of::CycleOutfit);
    list.In("Debugging", 2).Shown("ExportedPath", &Of::ExportedPath);
}

}  // namespace

void DebugOptions::OnStartup() {
    OptionList list;
    for (const auto add : {ListGameplay, ListQuickStart, ListRemaster, ListChild, ListDebugging}) add(list);
    Engine::Debugger::Current().AddOptions(std::move(list.Options));
}
