#include "tools/debugger/debugger_extension.h"

#include <fmt/ranges.h>

#include "dialogue/service/dialogue_service.h"
#include "engine/debugger/debugger.h"
#include "engine/resources/resources.h"
#include "engine/types/json_document.h"
#include "framework/core/game.h"
#include "framework/util/text/text_form.h"
#include "game/child/hope/crisis_condition.h"
#include "game/child/hope/hope_service.h"
#include "game/child/hope/hope_treshold.h"
#include "game/child/moods/character.h"
#include "game/child/moods/character_evaluator.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/child/moods/character_state.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_controller.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/child/traits/trait.h"
#include "game/day/activities/activity_service.h"
#include "game/day/time/time_of_day_period.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/visuals/simple_resource_handler.h"
#include "game/world/items/game_inventory.h"
#include "game/world/rooms/navigation.h"
#include "presentation/audio/sound_service.h"
#include "presentation/localisation/localisation_service.h"
#include "tools/debugger/peek.h"

namespace {

using Tovrik::Wrenfold::Character;
using Tovrik::Wrenfold::CharacterMoodMatrix;
using Tovrik::Wrenfold::CharacterState;
using Tovrik::Wrenfold::Mood;
using Tovrik::Wrenfold::WrenfoldRules;
using Tovrik::Wrenfold::DevTool::IsGameRunning;
using Tovrik::Wrenfold::DevTool::Peek;
using Tovrik::Wrenfold::Model::InteractionState;
using Vantor::ActivityService;
using Vantor::TextForm;

/// Adds entries to one channel.
struct InfoChannel {
    const char* Name;

    /// A value as it is now, or a function that is asked whenever the entry is shown while a game runs.
    template <class T>
    void AddEntry(std::string name, T value, bool isPrivate = false) const {
        std::function<std::string()> text;
        if constexpr (std::invocable<T>) text = [value] { return IsGameRunning() ? TextForm(value()) : ""; };
        else text = [fixed = TextForm(value)] { return fixed; };
        Engine::Debugger::Current().AddEntry({std::move(name), std::move(text), isPrivate}, Name);
    }
    template <class T>
    void AddProperty(std::string name, std::string property, T otherwise) const {
        AddEntry(std::move(name), [=] { return Peek(property, otherwise); });
    }
};

std::string Listed(const std::vector<std::string>& names, std::string_view separator) {
    return fmt::format("{}", fmt::join(names, separator));
}

std::string CurrentMandatoryNames() {
    std::vector<std::string> names;
    for (const auto& entry : ActivityService::Instance()->CurrentMandatoryActivities()) names.push_back(entry.fullName);
    return Listed(names, " | ");
}

template <class TRules>
std::string HopeRuleNames(const TRules& rules, bool onlyEntered) {
    std::vector<std::string> names;
    for (const auto& rule : rules)
        if (!onlyEntered || rule->HasEntered()) names.push_back(rule->Name());
    return Listed(names, " - ");
}

std::string ManifestText(Engine::JsonValue value, std::string_view otherwise) {
    if (value.IsInteger()) return std::to_string(value.Integer());
    return std::string(value.IsText() ? value.Text() : otherwise);
}

std::string Coloured(std::string_view text, std::string_view colour, bool prettyPrint) {
    return prettyPrint ? fmt::format("<color={}>{}</color>", colour, text) : std::string(text);
}

}  // namespace

void DebuggerExtension::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    const std::pair<const char*, void (*)(bool)> fillers[] = {
        {Category_GameSettings, AddGameSettingsInfo},
        {Category_GameState, AddGameInfo},
        {Category_BuildInfo_Asset, AddBuildInformationScriptable},
        {Category_Puppet, AddPuppetInfo},
        {Category_Puppet_Params, AddPuppetParamsInfo},
        {Category_ChapterChoices, AddChapterChoicesInfo},
        {Category_Dialogue, AddDialogueInfo},
        {Category_Expression, AddExpressionInfo},
        {Category_PlayerInventory, AddPlayerInventory},
        {Category_DocumentInventory, AddDocumentsInventory},
        {Category_BuffProgress, AddBuffProgress},
        {Category_BuffInfluence, AddBuffInfluence},
        {Category_HopeAndCrisis, AddHopeAndCrisis},
        {Category_Navigation, AddNavigationInfo},
        {Category_ResourceHandling, AddResourceHandlingInfo},
    };
    for (const auto& [channel, fill] : fillers) {
        // Between games, asking would load rules and make services that the next game must get fresh.
        const auto fillInAGame = [fill = fill](bool prettyPrint) {
            if (Tovrik::Wrenfold::DevTool::IsGameRunning()) fill(prettyPrint);
        };
        Engine::Debugger::Current().RegisterFiller(fillInAGame, channel);
    }
}

void DebuggerExtension::AddGameSettingsInfo(bool) {
    using Tovrik::Wrenfold::SoundService;
    const InfoChannel channel{Category_GameSettings};
    channel.AddEntry("Volume SFX", [] { return SoundService::Instance()->GetSFXVolume(); });
    channel.AddEntry("Volume Music", [] { return SoundService::Instance()->GetMusicVolume(); });
    channel.AddEntry("Language", &Vantor::LocalisationService::GetLanguage);
}

void DebuggerExtension::AddGameInfo(bool) {
    const InfoChannel channel{Category_GameState};
    channel.AddProperty("Scene", "Place", std::string());
    channel.AddProperty("Day", "Day", 0);
    InfoChannel{Category_GameSettings}.AddProperty("NamedDay", "NamedDay", std::string());
    channel.AddEntry("IsNotificationActive", &Vantor::WaitForNotificationExecutor::IsActive);
    channel.AddProperty("MajorPeriod", "PeriodOfDay", Vantor::GameTime::TimeOfDayPeriod::Undefined);
    channel.AddProperty("MinorPeriod", "MinorPeriod", 0);
    channel.AddEntry("HasTimeForRandomActivity",
                     [] { return ActivityService::Instance()->MinorPeriodsFreeExcludingMandatoryActivities() > 0; });
    channel.AddEntry("Mandatory", &CurrentMandatoryNames);
    channel.AddEntry("OriginalMandatoryInPeriod",
                     [] { return Listed(ActivityService::Instance()->MandatoriesInCurrentPeriod(), " | "); });
    channel.AddEntry("ActivityLogInPeriod",
                     [] { return Listed(ActivityService::Instance()->GetActivityLogInCurrentPeriod(), " | "); });
}

void DebuggerExtension::AddBuildInformationScriptable(bool) {
    const InfoChannel channel{Category_BuildInfo_Asset};
    const auto file = Engine::LoadResource<Engine::TextAsset>("BuildManifest");
    if (!file) {
        Vantor::Log::Error("Debugger", "The resource \"BuildManifest\" is missing");
        return channel.AddEntry("BuildInfoScriptableLoaded", false);
    }
    const Engine::JsonDocument manifest(file->Text, file->Name);
    if (const Engine::JsonValue values = manifest.Root()["Values"]; values.IsObject()) {
        for (const auto& [name, value] : values.Members())
            channel.AddEntry(std::string(name), ManifestText(value, "NULL"));
        return;
    }
    Vantor::Log::Error("Debugger", "Scriptable dictionary is null, trying to get all values normally");
    for (const char* name : {"scmCommitId", "scmBranch", "buildNumber", "buildStartTime", "projectId", "bundleId",
                             "engineVersion", "cloudBuildTargetName"})
        channel.AddEntry(name, ManifestText(manifest.Root()[name], "Unknown"));
}

void DebuggerExtension::AddPuppetInfo(bool) {
    const InfoChannel channel{Category_Puppet};
    channel.AddProperty("Chosen child", "ChosenCharacter", std::string());
    channel.AddProperty("Child Away State", "ChildAwayState", Tovrik::Wrenfold::Model::AwayState::Available);
    channel.AddProperty("Interaction State", "ChildInteractionState", InteractionState::Normal);
    channel.AddProperty("Motion", "Motion", Tovrik::Wrenfold::Motion{});
    channel.AddProperty("Mood", "Mood", Mood::Blank);
    channel.AddEntry("AreMotionsQueued", &PuppetController::AreMotionsQueued);
    for (const char* name : {"StomachFull", "CleanlinessFace", "CleanlinessBody", "CleanlinessClothes"})
        channel.AddProperty(name, name, 0.f);
    for (const char* name : {"Distrust", "Hardened"}) channel.AddProperty(name, name, 0);
}

void DebuggerExtension::AddPuppetParamsInfo(bool) {
    if (const PuppetAppModel* model = PuppetManager::FindModel())
        for (const auto& [id, value] : model->Params()) InfoChannel{Category_Puppet_Params}.AddEntry(id, value);
}

void DebuggerExtension::AddChapterChoicesInfo(bool) {
    const InfoChannel channel{Category_ChapterChoices};
    channel.AddProperty("Current chapter", "Chapter", std::string());
    for (const char* choice : {"Ch1BackPackBought", "Ch1ExplainAboutParentsGermanKid", "Ch1WarnStrangeWords",
                               "Ch2ExplainNazi", "Ch2ForgetAboutBrenqa", "Ch2Distrustful", "Ch3MotherLetter",
                               "Ch3TrustFriends", "Ch3TrustTeacher", "Ch4OutFoxed", "Ch4AdviceStayHome",
                               "Ch4FatherInfo", "Ch5ToldGrandparentsOff", "Ch5BoughtFlag", "Ch5RefuseParade"})
        channel.AddProperty(choice, choice, false);
}

void DebuggerExtension::AddDialogueInfo(bool) {
    const InfoChannel channel{Category_Dialogue};
    channel.AddEntry("DialoguePosition", [] { return Vantor::DialogueService::Instance()->GetDebugPosition(); });
    channel.AddEntry("IsExecuting", Vantor::DialogueService::Instance()->IsActive());
    channel.AddEntry("IsWaiting", &Vantor::WaitForExecutor::IsWaiting);
    const auto manager = Tovrik::Wrenfold::GameManager::Instance();
    channel.AddEntry("CanRun", manager->CanDialogueRun());
    channel.AddEntry("IsLive2DActive", manager->IsPuppetActive());
    channel.AddEntry("IsChildPresent", manager->IsChildPresent());
    channel.AddEntry("CanTalk", manager->CanTalkToChild());
    channel.AddEntry("IsChildPassive", manager->IsChildPassive());
}

void DebuggerExtension::AddExpressionInfo(bool) {
    if (!Vantor::Game::Find<Character>()) return;
    const InfoChannel channel{Category_Expression};
    const auto addOfMatrix = [&](const char* name, auto value) {
        channel.AddEntry(name, [value] { return std::invoke(value, *Vantor::Game::Find<Character>()->MoodMatrix()); });
    };
    addOfMatrix("DominantState", &CharacterMoodMatrix::CurrentDominantState);
    addOfMatrix("DominantStrength", &CharacterMoodMatrix::CurrentEmotionStrength);
    addOfMatrix("ChasingState", &CharacterMoodMatrix::CurrentChasingState);
    addOfMatrix("ChasingStrength", &CharacterMoodMatrix::CurrentChasingDominance);
    channel.AddProperty("CurrentExpression", "Mood", Mood::Blank);
    addOfMatrix("ExpressionStrength", &CharacterMoodMatrix::EmotionalStrength);
    channel.AddEntry("AreExpressionsAvailable",
                     [] { return Vantor::Game::Find<Character>()->CanChangeExpressionToGradualBuff(); });
    channel.AddEntry("NotSleeping", [] {
        return Peek("ChildInteractionState", InteractionState::Normal) != InteractionState::Sleeping;
    });
    channel.AddEntry("NotDrowsy", [] { return Peek("Mood", Mood::Blank) != Mood::Drowsy; });
    channel.AddEntry("NotLocked", [] { return !Peek("Live2D/IsExpressionLocked", false); });
}

void DebuggerExtension::AddEntriesFromInventory(std::string_view inventoryName, const char* channel) {
    if (const auto inventory = WrenfoldRules::Get<Tovrik::Wrenfold::Model::GameInventory>(inventoryName))
        for (const auto& [item, count] : inventory->GetInventoryItemCount()) InfoChannel{channel}.AddEntry(item, count);
}

void DebuggerExtension::AddBuffProgress(bool) {
    if (const auto child = Vantor::Game::Find<Character>())
        for (const auto& trait : child->MoodMatrix()->Traits())
            InfoChannel{Category_BuffProgress}.AddEntry(trait->Name(), trait->GetTimeRemainingString());
}

void DebuggerExtension::AddBuffInfluence(bool prettyPrint) {
    const auto child = Vantor::Game::Find<Character>();
    if (!child) return;
    auto states = child->GameObject()->GetComponentsInChildren<CharacterState>(Engine::Search::WithInactive);
    std::ranges::stable_sort(states, std::greater(),
                             [](const auto& state) { return state->Evaluator()->GetStrength(); });
    for (const auto& state : states) {
        std::string text = TextForm(Peek(state->PercentagePropertyName(), 0.f)) + " - ";
        for (const auto& [trait, value] : state->Evaluator()->DebugValues())
            text += Coloured(trait + " (" + TextForm(value) + ")", value >= 0 ? "green" : "red", prettyPrint) + " ";
        const bool isCurrent = state == child->GetCurrentState();
        InfoChannel{Category_BuffInfluence}.AddEntry(
            Coloured(state->PropertyName(), "yellow", prettyPrint && isCurrent), text);
    }
}

void DebuggerExtension::AddHopeAndCrisis(bool) {
    using Tovrik::Wrenfold::HopeService;
    if (!HopeService::HasInstance() || !HopeService::Instance()->IsInitialized()) return;
    const auto hope = HopeService::Instance();
    const InfoChannel channel{Category_HopeAndCrisis};
    channel.AddEntry("HopeLost", fmt::format("{} -> {}", hope->HopeLost(), hope->GetHopeLostDetailedInfo()));
    channel.AddEntry("Potential Crisis", HopeRuleNames(hope->PotentialCrisisConditions(), false));
    channel.AddEntry("Active Crisis", HopeRuleNames(hope->CrisisConditions(), true));
    channel.AddEntry("Active Hope Tresholds", HopeRuleNames(hope->HopeTresholds(), true));
}

void DebuggerExtension::AddNavigationInfo(bool) {
    using Tovrik::Wrenfold::Navigation;
    for (const auto& rule : WrenfoldRules::GetAs<Tovrik::Wrenfold::INavigation, Navigation>(true))
        InfoChannel{Category_Navigation}.AddEntry(rule->Name(), [name = rule->Name()] {
            const auto room = Navigation::Find(name);
            return room ? "Unlocked: " + TextForm(room->IsUnlocked()) + ", Loaded: " + TextForm(room->IsLoaded()) : "";
        });
}

void DebuggerExtension::AddResourceHandlingInfo(bool) {
    for (const auto& reference : SimpleResourceHandler::GetAllResourceReferences())
        InfoChannel{Category_ResourceHandling}.AddEntry(reference->ResourcePath, reference->ReferenceCount);
}
