#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "dialogue/service/abstract_dialogue_controller.h"

namespace Engine {
struct TextAsset;
}

namespace Vantor {

class DialogueImplementation;

/// Binds the dialogue service to the presenter and the interpreter of the open scenes, and makes of a raw text what the
/// player reads.
class ScriptDialogueAdapter : public AbstractDialogueController {
  public:
    using Texts = std::vector<std::string>;

    static constexpr std::string_view MacroBeginChars = "<<", MacroEndChars = ">>";
    static constexpr std::string_view EndOfKeywordChars = " ,'.'[]/\\(){}-!?~";
    /// In one text: a replacement may hold its own key.
    static constexpr std::size_t MostReplacements = 100;

    using AbstractDialogueController::AbstractDialogueController;

    /// None, and reported, outside a game.
    Engine::Ref<DialogueImplementation> Script() const;

    void Run(const std::shared_ptr<IDialogueGameEvent>& dialogueEvent) override;
    bool IsDialogueRunning() const override;
    void SelectedOption(int index) override;
    void Stop() override;
    void Release() override { _scriptDialogueFiles.clear(); }

    bool TryGetStatistics(const std::string& keyStore, ColorTotals& overallValues, int& treesCompletedCount) override;
    std::string GetDebugPosition() const override;
    std::string GetDebugState() const override;

    void RegisterForStart(const DialogueListener& listener) override;
    void DeregisterForStart(const DialogueListener& listener) override;
    void RegisterForChatOptions(const DialogueListener& listener) override;
    void DeregisterForChatOptions(const DialogueListener& listener) override;
    void RegisterForOptionlessChat(const DialogueListener& listener) override;
    void DeregisterForOptionlessChat(const DialogueListener& listener) override;
    void RegisterForVisited(const NamedDialogueListener& listener) override;
    void DeregisterForVisited(const NamedDialogueListener& listener) override;
    void RegisterForComplete(const NamedDialogueListener& listener) override;
    void DeregisterForComplete(const NamedDialogueListener& listener) override;
    void RegisterForDialogueComplete(const NamedDialogueListener& listener) override;
    void DeregisterForDialogueComplete(const NamedDialogueListener& listener) override;
    void DeregisterAll() override;

    /// The translation, or without one the raw text. Marks are replaced in a raw text that holds a "%", and in a
    /// translation that holds a "~".
    std::string GetGameData(const std::string& rawText, const std::string& key, Texts& chosen) override;
    /// Replaces every marked key. The lists gain the keys behind a "%", and what was chosen for them; what is chosen
    /// already is taken again.
    static std::string getGameData(std::string rawText, Texts& keysRemoved, Texts& valuesChosen);
    /// The same for the first key behind that prefix.
    static std::string ResolveNextExternalText(std::string text, char specialCharacter, Texts& keys,
                                               Texts& valuesChosen);
    /// Without its prefix. One of a single letter is reported, and stays as it is.
    static std::string GetKeyName(const std::string& key);
    static std::string_view GetEndOfKeywordBlockChars() { return EndOfKeywordChars; }
    /// With the prefixes of the replacers, unless they are excluded.
    static std::string GetEndOfKeywordChars(bool excludeExternalDataCharacters);
    /// The key "End", which stands for the language's full stop.
    static bool IsPunctuation(std::string_view text);

  private:
    Engine::Ref<DialogueImplementation> FindScript() const;

    Engine::OrderedMap<std::string, std::shared_ptr<Engine::TextAsset>> _scriptDialogueFiles;
    mutable Engine::Ref<DialogueImplementation> _scriptImplementation;
    Engine::TaskHandle _scriptRunDialogueCoroutine;
};

}  // namespace Vantor
