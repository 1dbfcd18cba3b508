#include "tests/dialogue/talk.h"

#include <fmt/ranges.h>

#include "dialogue/vocabulary/game_dialogue_settings.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/input/input.h"
#include "engine/register_engine.h"
#include "engine/resources/resources.h"
#include "engine/scenes/scene_loader.h"
#include "engine/types/json.h"
#include "framework/core/game.h"
#include "framework/events/messages/framework_messages.h"
#include "game/register_game.h"
#include "project_folder.h"

namespace Vantor {

Talk::Talk() : Stage({.ContentRoots = {PROJECT_FOLDER "/tests/content/Talk", PROJECT_FOLDER "/content"}}) {
    Engine::RegisterEngine();
    Tovrik::Wrenfold::RegisterGame();
    Engine::Drawing::Current().Screen(std::make_unique<Engine::Screen>(512, 1024));
    Engine::LoadScene("Parlour");
    Run(2);
    Game::Instance()->Broadcast<Vantor::Events::GameLoaded>();
    Run(0.5);
    GlobalProperties::Set("Day", 1);
    GlobalProperties::Set("Trust", 0);
    Dialogue::ClearStatistics();

    Presenter = Game::Find<DialogueImplementation>();
    Service = DialogueService::Instance();
    Service->Settings(Tovrik::Wrenfold::GameDialogueSettings::Settings());
    Service->RegisterForComplete([this](const std::string& name) { Completed.push_back(name); });
    Service->RegisterForDialogueComplete([this](const std::string& name) { Completed.push_back(name + ", more"); });
}

std::shared_ptr<DialogueGameEvent> Talk::Queue(const std::string& script, const std::string& start, int priority) {
    auto event = std::make_shared<DialogueGameEvent>();
    Engine::FromJson(Engine::JsonDocument(fmt::format(R"({{"File": "Dialogue/Test", "Priority": {}}})", priority)),
                     *event);
    event->Name("Test@" + start);
    event->Sequence(start);
    event->Text(std::make_shared<Engine::TextAsset>("Test", script));
    Service->Run(event);
    return event;
}

std::string Talk::Node(const std::string& title, const std::string& body, int colorID) {
    return fmt::format(R"({{"title": "{}", "colorID": {}, "body": {}}})", title, colorID, Engine::ToJson(body));
}

Texts Talk::Play(std::deque<int> answers, int mostFrames) {
    Presenter->SetTextDelaySettings(0.01f, 0.01f, true);
    Texts seen;
    const auto noteLine = [&] {
        if (Line().MaxVisibleCharacters() == 0) seen.push_back(Line().Text());
    };
    for (const auto end = App.Clock.FrameCount() + mostFrames; Service->IsActive();) {
        if (App.Clock.FrameCount() > end) {
            seen.push_back("LOCKED");
            break;
        }
        Engine::Vector2 at = Anywhere();
        if (const auto boxes = Answers(); !boxes.empty()) {
            Texts texts;
            for (const auto& box : boxes) texts.push_back(box->TextBox()->Text());
            seen.push_back(fmt::format("? {}", fmt::join(texts, " | ")));
            Frame();
            at = MiddleOf(*boxes[answers.empty() ? 0 : answers.front() % boxes.size()]);
            if (!answers.empty()) answers.pop_front();
        }
        Press(at);
        noteLine();
        Release(at);
        noteLine();
    }
    return seen;
}

bool Talk::RunToLine() {
    for (int frames = 0; frames < 100 && Line().MaxVisibleCharacters() != 0; ++frames) Frame();
    return Line().MaxVisibleCharacters() == 0;
}

bool Talk::RunToChoice() {
    for (int taps = 0; taps < 100 && Answers().empty(); ++taps) Tap();
    Frame();
    return !Answers().empty();
}

void Talk::Press(Engine::Vector2 at) {
    Engine::RunState<Engine::Input>().Feed({Engine::InputEvent::Kind::PointerDown, at});
    Frame();
}

void Talk::Release(Engine::Vector2 at) {
    Engine::RunState<Engine::Input>().Feed({Engine::InputEvent::Kind::PointerUp, at});
    Frame();
}

void Talk::Tap(Engine::Vector2 at) {
    Press(at);
    Release(at);
}

Engine::Vector2 Talk::MiddleOf(const Engine::Component& element) {
    const Engine::Vector3 middle = element.Transform()->PointToWorld({});
    return {middle.X, middle.Y};
}

bool Talk::IsShown(const std::string& panelName) {
    const auto panel = Game::Find<AbstractNamedPanel>(panelName);
    return panel->GameObject()->ActiveInHierarchy() && panel->CanvasGroup()->Alpha() > 0;
}

}  // namespace Vantor
