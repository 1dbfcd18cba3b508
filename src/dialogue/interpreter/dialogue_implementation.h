#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "dialogue/script/dialogue_node.h"
#include "dialogue/settings/macro_executor.h"
#include "framework/core/managed_behaviour.h"
#include "framework/rules/properties/global_properties.h"

namespace Engine {
class Label;
struct TextAsset;
}  // namespace Engine

namespace Vantor {

class AbstractDialoguePanel;
class Dialogue;
class DialogueAnswers;
class IDialogueGameEvent;

enum class DialogueDisplayMode {
    /// Letter by letter, and then until the player presses.
    WaitForInput,
    /// The whole line, without waiting.
    DisplayAndClose
};

/// The presenter: it shows the lines and answers of the interpreter on the same object, waits for the player, and runs
/// commands. The interpreter awaits its tasks, so they end with the dialogue.
class DialogueImplementation : public ManagedBehaviour {
  public:
    static constexpr int MaxDialogueOptions = 3;
    static constexpr float UsualDelayPerCharacter = 0.03f, UsualSpedUpDelayPerCharacter = 0.015f;
    /// Of the command "wait", in seconds: a longer one is a slip that would hold the game up.
    static constexpr double LongestWait = 600;

    DialogueDisplayMode DisplayMode = DialogueDisplayMode::WaitForInput;
    std::shared_ptr<IDialogueGameEvent> LastDialogueGameEventRun;

    /// Waits out the delay, then hands the dialogue to the interpreter.
    Engine::Task RunDialogue(std::string sequence, std::shared_ptr<Engine::TextAsset> file, float delay,
                             std::shared_ptr<IDialogueGameEvent> dialogueGameEvent);
    const Engine::Ref<Vantor::Dialogue>& Dialogue() const { return _dialogue; }
    std::string GetDialogueLogPrefix() const;

    // Lines.
    /// Ends when the player has read it.
    Engine::Task Say(std::string text, std::string key);
    /// A delay of 0 shows the line at once.
    void SetTextDelaySettings(float initialDelay, float spedUpDelay, bool showAllTextOnPress);
    /// The next line closes by itself so many seconds after it is whole. Less than 1 is ignored.
    void SkipAfter(float amount);
    /// The space key, or a press on anything but a control, in this frame. None counts while a tutorial, a letter or
    /// the game's menu is shown.
    bool HasSkipTextDisplayInput() const;
    bool CanSkipText() const { return HasSkipTextDisplayInput(); }
    bool CanSkipTextDisplay() const { return true; }
    static bool IsTutorialNotificationShowing();
    void UpdateText();
    void CheckArabicLanguage();
    void OnLanguageChanged();
    /// Leaves no text, answers or dots on the panel.
    void StopShowing();

    // Answers.
    /// Waits for a choice, and lets the interpreter take it.
    Engine::Task RunOptions(std::vector<DialogueOption> options);
    /// One beyond the most is reported and ignored.
    void SelectOption(int index);
    void SelectOption00() { _currentOption = 0; }
    void SelectOption01() { _currentOption = 1; }
    void SelectOption02() { _currentOption = 2; }
    void SelectOption03() { _currentOption = 3; }

    // Panels; each is none where the scene has none.
    /// For an empty name, any.
    static Engine::Ref<AbstractDialoguePanel> FindPanel(const std::string& panelName);
    /// False, and reported, without one of that name.
    bool ChangeDialoguePanel(const std::string& name);
    Engine::Ref<AbstractDialoguePanel> Panel() const { return FindPanel(_activePanelName); }
    Engine::Ref<Engine::Label> Text() const;
    Engine::Ref<Engine::Label> WaitingText() const;
    Engine::Ref<Vantor::DialogueAnswers> DialogueAnswers() const;

    // Commands: dialogue_implementation_commands.cpp
    /// A macro, or else "wait" or "tell".
    Engine::Task RunCommand(std::string line);
    /// That of an answer, with or without its angle brackets; only macros count here.
    Engine::Task RunCustomMacro(std::string text);
    static bool IsCustomMacro(std::string_view name);
    static std::shared_ptr<MacroExecutor> GetMacroExecutor(std::string_view name);
    void StartDisplayWaitingDots();
    void StopDisplayWaitingDots();

    // The variables of scripts are global properties.
    template <class T>
    static T GetVar(std::string_view name, const T& defaultValue) {
        return GlobalProperties::Get<T>(name, defaultValue);
    }
    /// Only of a property that exists. Without a value, the game event of that name is fired.
    void SetVar(const std::string& name, const PropertyValue& value);
    static void AddToVar(const std::string& name, const PropertyValue& value);
    /// What is no number is added.
    static void SubtrackFromVar(const std::string& name, const PropertyValue& value);

    static bool IsString(std::string_view a, std::string_view b);
    static std::string Parse(std::string_view /*speaker*/, std::string line) { return line; }

    void PreGameReset() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = DialogueImplementation;
        ManagedBehaviour::Describe(type);
        type.Field("_activePanelName", &Self::_activePanelName)
            .Field("DisplayMode", &Self::DisplayMode)
            .Field("_initialTextDelayPerCharacter", &Self::_initialTextDelayPerCharacter)
            .Field("_spedUpTextDelayPerCharacter", &Self::_spedUpTextDelayPerCharacter)
            .Field("_showAllTextInstantlyOnDialoguePress", &Self::_showAllTextInstantlyOnDialoguePress)
            .Operation("SelectOption", &Self::SelectOption)
            .Operation("SelectOption00", &Self::SelectOption00)
            .Operation("SelectOption01", &Self::SelectOption01)
            .Operation("SelectOption02", &Self::SelectOption02)
            .Operation("SelectOption03", &Self::SelectOption03)
            .Operation("ChangeDialoguePanel", &Self::ChangeDialoguePanel)
            .Operation("SkipAfter", &Self::SkipAfter);
    }

  protected:
    void OnAwake() override;
    void OnRegister() override;
    void OnStart() override { ListenToLanguage(); }
    void OnGameLoaded() override;
    void OnReset() override { HideAnswers(); }

  private:
    static constexpr int NoChoiceYet = -1;

    void ListenToLanguage();
    void HideAnswers();
    Engine::Task RevealText();
    Engine::Task WaitAtEndOfLine();
    Engine::Task RunMacro(MacroTokens tokens);
    Engine::Task Wait(std::string seconds);
    static void Tell(MacroTokens tokens);
    Engine::Task DisplayWaitingDots();

    Engine::Ref<Vantor::Dialogue> _dialogue;
    std::string _activePanelName;
    float _initialTextDelayPerCharacter = UsualDelayPerCharacter;
    float _spedUpTextDelayPerCharacter = UsualSpedUpDelayPerCharacter;
    bool _showAllTextInstantlyOnDialoguePress = false;

    /// The line that is shown, as the script has it.
    std::string _rawText, _key;
    /// What its marks stand for.
    std::vector<std::string> _chosen;
    int _currentOption = NoChoiceYet;
    /// 0 waits for the player.
    float _skipAfter = 0;
    Engine::TaskHandle _waitingDotsCoroutine;
};

}  // namespace Vantor

/// Gives the presenter on its object the pace that the global properties ask for.
class SetDialogueTextDelayFromProperties : public Vantor::ManagedBehaviour {
  protected:
    void OnGameLoaded() override;
};
