#include "dialogue/interpreter/dialogue_implementation.h"

#include <fmt/format.h>

#include <algorithm>

#include "dialogue/interpreter/dialogue.h"
#include "dialogue/panels/abstract_dialogue_panel.h"
#include "dialogue/panels/dialogue_answers.h"
#include "dialogue/script/script_syntax.h"
#include "dialogue/service/dialogue_service.h"
#include "engine/core/application.h"
#include "engine/debugger/debugger.h"
#include "engine/input/input.h"
#include "engine/resources/resources.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/selectable.h"
#include "engine/ui/controls/text_input.h"
#include "engine/ui/events/pointers.h"
#include "engine/ui/events/screen_point.h"
#include "engine/ui/interface.h"
#include "engine/ui/label.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "presentation/localisation/localisation_service.h"
#include "presentation/notifications/notification.h"

namespace Vantor {
namespace {

bool IsOnAControl(Engine::Vector2 pointer) {
    const Engine::Ref<Engine::SceneObject> hit = Engine::Pointers::At(pointer);
    return hit && hit->GetComponentInParent<Engine::Selectable>();
}

/// What lies on the screen itself is over all that cameras see.
bool IsOver(const Engine::Canvas& canvas, const Engine::Component& element) {
    const auto own = Engine::Canvas::Of(*element.GameObject());
    if (!own) return false;
    return own->IsOverlay() == canvas.IsOverlay() ? canvas.SortingOrder() > own->SortingOrder() : canvas.IsOverlay();
}

/// An error or the school's menus can come to lie over a talk: a press there is not for what is below. A speaker in a
/// room has the talk's own panel over her, which keeps taps from the room.
bool IsCovered(const Engine::Label& words, const AbstractDialoguePanel& talk) {
    const Engine::Vector3 middle(words.RectTransform()->Rect().Center());
    const auto hit = Engine::Pointers::At(
        Engine::WorldToScreenPoint(Engine::CameraOf(*words.GameObject()), words.Transform()->PointToWorld(middle)));
    const auto above = hit ? Engine::Canvas::Of(*hit) : nullptr;
    return above && IsOver(*above, words) && IsOver(*above, talk);
}

bool IsWritingInAField() {
    const Engine::Ref<Engine::SceneObject> selected = Engine::Interface::Current().Selection.Selected();
    return selected && selected->GetComponent<Engine::TextInput>();
}

/// By a key: that was for the screen, and not for the talk below it.
bool HasJustClosedAScreen() {
    const Engine::Ref<Engine::SceneObject> struck = Engine::Interface::Current().Selection.Struck();
    return struck && !struck->ActiveInHierarchy();
}

bool IsDebuggerOpen() {
    const Engine::Debugger& debugger = Engine::Debugger::Current();
    return debugger.IsVisible() || debugger.IsReportSheetVisible();
}

/// From when it opens until it has faded.
bool IsLetterShown() {
    return std::ranges::any_of(Game::FindAll<Notifications::AbstractModalPanel>(), [](const auto& panel) {
        const auto& shown = panel->NextNotification();
        return shown && shown->NotificationTypeRuleName == "MailNotification";
    });
}

bool IsGameMenuOpen() {
    const auto menu = Game::Find<AbstractNamedPanel>("QuitPanel_2");
    return menu && menu->TargetState();
}

}  // namespace

void DialogueImplementation::OnAwake() {
    ManagedBehaviour::OnAwake();
    _dialogue = GameObject()->GetComponent<Vantor::Dialogue>();
}

void DialogueImplementation::OnRegister() {
    ManagedBehaviour::OnRegister();
    Game::Register(*this);
}

void DialogueImplementation::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    ListenToLanguage();
    HideAnswers();
}

void DialogueImplementation::PreGameReset() {
    ManagedBehaviour::PreGameReset();
    _skipAfter = 0;
    LastDialogueGameEventRun.reset();
}

void DialogueImplementation::ListenToLanguage() {
    LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &DialogueImplementation::OnLanguageChanged});
}

std::string DialogueImplementation::GetDialogueLogPrefix() const { return _dialogue->GetDialogueLogPrefix(); }

Engine::Task DialogueImplementation::RunDialogue(std::string sequence, std::shared_ptr<Engine::TextAsset> file,
                                                 float delay, std::shared_ptr<IDialogueGameEvent> dialogueGameEvent) {
    if (delay > 0) {
        Log::Remote(
            Log::RemoteMessageType::Error,
            fmt::format("{}@{} is delayed but what is ensuring delayed dialogue events run in the correct order?",
                        file->Name, sequence));
        co_await Engine::Seconds(delay);
    }
    if (_dialogue->IsRunning()) co_await Engine::NextFrame();
    if (sequence.empty()) co_return;
    LastDialogueGameEventRun = dialogueGameEvent;
    _dialogue->Run(file, sequence);
}

Engine::Task DialogueImplementation::Say(std::string text, std::string key) {
    if (!Text()) co_return;
    _rawText = std::move(text);
    _key = std::move(key);
    _chosen.clear();
    UpdateText();
    DialogueService::Instance()->OnLineChanged();
    if (DisplayMode == DialogueDisplayMode::DisplayAndClose) co_return;
    if (DisplayMode != DialogueDisplayMode::WaitForInput)
        co_return Log::Error("Dialogue", "Text mode is not implemented");
    co_await RevealText();
    co_await WaitAtEndOfLine();
}

// The label holds the whole line from the start, so nothing moves and nothing is laid out again. On the way the line
// may go over to another one.
Engine::Task DialogueImplementation::RevealText() {
    float delay = _initialTextDelayPerCharacter, time = 0;
    for (int shown = 0; delay > 0 && shown < Text()->CharacterCount();) {
        Text()->MaxVisibleCharacters(shown);
        co_await Engine::NextFrame();
        if (HasSkipTextDisplayInput()) delay = _showAllTextInstantlyOnDialoguePress ? 0 : _spedUpTextDelayPerCharacter;
        time += Engine::Application::Current().Clock.DeltaTime();
        for (; time > delay && shown < Text()->CharacterCount(); time -= delay) ++shown;
    }
    Text()->MaxVisibleCharacters(Engine::Label::All);
}

Engine::Task DialogueImplementation::WaitAtEndOfLine() {
    // The press that finished the line does not also close it.
    while (HasSkipTextDisplayInput()) co_await Engine::NextFrame();
    if (_skipAfter > 0) {
        co_await Engine::Seconds(_skipAfter);
        _skipAfter = 0;
        co_return;
    }
    while (!HasSkipTextDisplayInput()) co_await Engine::NextFrame();
    // One press of the space key too many shall not press again what led to the talk.
    Engine::Interface::Current().Selection.Rest();
}

void DialogueImplementation::SetTextDelaySettings(float initialDelay, float spedUpDelay, bool showAllTextOnPress) {
    _initialTextDelayPerCharacter = initialDelay;
    _spedUpTextDelayPerCharacter = spedUpDelay;
    _showAllTextInstantlyOnDialoguePress = showAllTextOnPress;
}

void DialogueImplementation::SkipAfter(float amount) {
    if (amount >= 1) _skipAfter = amount;
}

bool DialogueImplementation::HasSkipTextDisplayInput() const {
    const auto& input = Engine::RunState<Engine::Input>();
    const bool isPressed = DialogueService::Instance()->CheckDialogInputButton() ||
                           (input.KeyDown(Engine::Key::Space) && !IsWritingInAField()) ||
                           (input.PointerDown() && !IsOnAControl(input.Pointer()));
    return isPressed && !IsTutorialNotificationShowing() && !IsLetterShown() && !IsGameMenuOpen() &&
           !IsDebuggerOpen() && !HasJustClosedAScreen() && !(Text() && IsCovered(*Text(), *Panel()));
}

bool DialogueImplementation::IsTutorialNotificationShowing() {
    Engine::Ref<Notifications::AbstractModalPanel> panel;
    return Notifications::Notification::TryFindPanel(panel, "UpperPanel", false) && panel->HasActivateNotification();
}

void DialogueImplementation::UpdateText() {
    const Engine::Ref<Engine::Label> label = Text();
    if (!label) return;
    label->Text(ScriptSyntax::WithoutCommands(DialogueService::Instance()->GetGameData(_rawText, _key, _chosen)));
    label->MaxVisibleCharacters(Engine::Label::All);
    CheckArabicLanguage();
}

void DialogueImplementation::CheckArabicLanguage() {
    if (const auto panel = Panel()) panel->CheckArabicLanguage();
}

void DialogueImplementation::OnLanguageChanged() {
    if (_dialogue->IsRunning()) UpdateText();
}

void DialogueImplementation::StopShowing() {
    _rawText.clear();
    UpdateText();
    HideAnswers();
    StopDisplayWaitingDots();
}

void DialogueImplementation::HideAnswers() {
    if (const auto answers = DialogueAnswers()) answers->DisableAllAnswers();
}

Engine::Task DialogueImplementation::RunOptions(std::vector<DialogueOption> options) {
    _dialogue->SetCurrentOptionImmediate(0);
    co_await Engine::NextFrame();
    DialogueAnswers()->SetActiveAnswers(std::move(options));
    // Long enough to notice them, also for somebody who taps on.
    Engine::Interface::Current().Pointers.Rest(1.2);
    _currentOption = NoChoiceYet;
    while (_currentOption == NoChoiceYet) co_await Engine::NextFrame();
    HideAnswers();
    co_await _dialogue->SetCurrentOption(_currentOption);
}

void DialogueImplementation::SelectOption(int index) {
    if (index < MaxDialogueOptions) _currentOption = index;
    else
        Refuse(
            "Dialogue",
            "Could not select dialogue option '{}', index was out of bounds! Maximum number of dialogue options is: {}",
            index, MaxDialogueOptions);
}

Engine::Ref<AbstractDialoguePanel> DialogueImplementation::FindPanel(const std::string& panelName) {
    return panelName.empty() ? Game::Find<AbstractDialoguePanel>() : Game::Find<AbstractDialoguePanel>(panelName);
}

bool DialogueImplementation::ChangeDialoguePanel(const std::string& name) {
    if (!FindPanel(name)) {
        Log::Error("Dialogue", "Did not find a panel named '" + name + "'", GameObject());
        return false;
    }
    _activePanelName = name;
    CheckArabicLanguage();
    return true;
}

Engine::Ref<Engine::Label> DialogueImplementation::Text() const { return Panel() ? Panel()->Text() : nullptr; }

Engine::Ref<Engine::Label> DialogueImplementation::WaitingText() const {
    return Panel() ? Panel()->WaitingText() : nullptr;
}

Engine::Ref<DialogueAnswers> DialogueImplementation::DialogueAnswers() const {
    return Panel() ? Panel()->DialogueAnswers() : nullptr;
}

bool DialogueImplementation::IsString(std::string_view a, std::string_view b) {
    return StringExtensions::EqualsInvariant(a, b);
}

}  // namespace Vantor

void SetDialogueTextDelayFromProperties::OnGameLoaded() {
    using Vantor::GlobalProperties;
    ManagedBehaviour::OnGameLoaded();
    const auto presenter = GameObject()->GetComponent<Vantor::DialogueImplementation>();
    if (!presenter)
        return Vantor::Log::Error(
            "Dialogue", "Unable to set dialogue text delay since there was no DialogueImplementation", GameObject());
    presenter->SetTextDelaySettings(
        GlobalProperties::Get("InitialTextDelayPerCharacter", Vantor::DialogueImplementation::UsualDelayPerCharacter),
        GlobalProperties::Get("SpedUpTextDelayPerCharacter",
                              Vantor::DialogueImplementation::UsualSpedUpDelayPerCharacter),
        GlobalProperties::Get("ShowAllTextInstantlyOnDialoguePress", false));
}
