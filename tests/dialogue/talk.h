#pragma once

#include <deque>
#include <string>
#include <vector>

#include "dialogue/interpreter/dialogue.h"
#include "dialogue/interpreter/dialogue_implementation.h"
#include "dialogue/panels/abstract_dialogue_panel.h"
#include "dialogue/service/dialogue_service.h"
#include "framework/rules/properties/global_properties.h"
#include "tests/stage.h"

namespace Vantor {

using Texts = std::vector<std::string>;

/// The game's dialogue services and its template "Talk/Talk", without a child or a room, and a player who reads and
/// answers with the pointer. The rules of tests/content/Talk stand in the place of the shipped ones.
class Talk : public Stage {
  public:
    Talk();

    /// Queues a script that is given as its text; messages call it "Test".
    std::shared_ptr<DialogueGameEvent> Queue(const std::string& script, const std::string& start = "A",
                                             int priority = 0);
    /// The same for a single node "A" with that body.
    void QueueBody(const std::string& body) { Queue("[" + Node("A", body) + "]"); }
    static std::string Node(const std::string& title, const std::string& body, int colorID = 0);

    /// Until nothing runs or is queued. Gives the lines that were shown, and each choice as "? Yes | No". When the
    /// answers run out it takes the first; when the dialogue does not end, the last entry is "LOCKED".
    Texts Play(std::deque<int> answers = {}, int mostFrames = 3000);
    /// False when none comes.
    [[nodiscard]] bool RunToLine();
    [[nodiscard]] bool RunToChoice();

    void Press(Engine::Vector2 at);
    void Tap(Engine::Vector2 at);
    void Tap() { Tap(Anywhere()); }
    static Engine::Vector2 MiddleOf(const Engine::Component& element);
    static bool IsShown(const std::string& panelName);
    std::vector<Engine::Ref<DialogueAnswer>> Answers() const { return Presenter->DialogueAnswers()->ActiveAnswers(); }
    Engine::Label& Line() const { return *Presenter->Text(); }

    Engine::Ref<DialogueService> Service;
    Engine::Ref<DialogueImplementation> Presenter;
    /// "Test@A" for the last of a chain, "Test@A, more" for the others.
    Texts Completed;

  private:
    static Engine::Vector2 Anywhere() { return {256, 600}; }
    void Release(Engine::Vector2 at);
};

}  // namespace Vantor
