#include "dialogue/play_words.h"

#include <fmt/core.h>

#include <algorithm>
#include <deque>
#include <set>

#include "dialogue/conditions/dialogue_conditions.h"
#include "dialogue/interpreter/dialogue_implementation.h"
#include "dialogue/panels/dialogue_answers.h"
#include "dialogue/service/dialogue_service.h"
#include "engine/plays/words.h"
#include "engine/types/number_text.h"
#include "framework/core/game.h"
#include "game/screens/notifications/mail_modal_panel.h"
#include "game/screens/notifications/upper_panel.h"
#include "presentation/notifications/cancellation_token.h"

namespace Vantor {
namespace {

namespace Plays = Engine::Plays;

/// Not one that has had its press and is fading.
bool IsTutorialOrLetterOpen() {
    const auto upper = Game::Find<Tovrik::Wrenfold::UpperPanel>();
    if (upper && upper->TargetState() && upper->CancellationToken() &&
        !upper->CancellationToken()->IsRequestingCancellation())
        return true;
    return std::ranges::any_of(Game::FindAll<Tovrik::Wrenfold::Model::MailModalPanel>(),
                               [](const auto& panel) { return panel->IsOpen(); });
}

/// Presses on through dialogues for as long as one follows the other, as a quick reader does.
class Talker {
  public:
    explicit Talker(std::string line) {
        while (!line.empty()) {
            const auto [word, rest] = Plays::SplitOffWord(line);
            const int number = Engine::ParseInteger(word).value_or(0);
            if (number < 1) throw std::invalid_argument("answers are counted from 1, not \"" + word + "\"");
            _choices.push_back(number);
            line = rest;
        }
    }

    bool operator()() {
        if (!_move) _move = NextMove();
        if (!_move && !_choices.empty())
            throw std::runtime_error(fmt::format("the talk is over, with {} answers left", _choices.size()));
        if (!_move) return true;
        if (_move()) _move = nullptr;
        return false;
    }

  private:
    /// None when there is nothing more to press.
    Plays::Move NextMove() {
        const auto service = DialogueService::Instance();
        if (!std::exchange(_hasBegun, true))
            return Plays::Await([=] { return service->IsDialogueRunning() ? "" : "no dialogue begins"; });
        if (!service->IsDialogueRunning())
            return service->IsActive() && service->CanRunImmediately() ? Idle("the next dialogue") : nullptr;
        // Whatever else wants a press is for the play's next line.
        if (IsTutorialOrLetterOpen()) return nullptr;

        const auto presenter = Game::Find<DialogueImplementation>();
        if (const auto answers = presenter->DialogueAnswers(); answers && !answers->ActiveAnswers().empty())
            return Answer(answers->ActiveAnswers());
        const auto label = presenter->Text();
        if (!label || label->Text().empty()) return Idle("a line");
        if (std::exchange(_line, label->Text()) != _line) _since = Now();
        CheckPatience("the end of \"" + _line + "\"");
        const Plays::Spot spot = Plays::ShownSpot(label->GameObject());
        return spot.Obstacle.empty() ? Press([=] { return spot; }) : Idle("the line to be shown");
    }

    /// A single answer is no choice. Where the numbers have run out, the first is taken.
    Plays::Move Answer(const std::vector<Engine::Ref<DialogueAnswer>>& boxes) {
        std::size_t number = 1;
        if (boxes.size() > 1 && !_choices.empty()) {
            number = _choices.front();
            _choices.pop_front();
        } else if (boxes.size() > 1) {
            std::string question = _line;
            for (const auto& box : boxes) question += " | " + box->TextBox()->Text();
            // The first answer would lead here again and again.
            if (!_answeredByTheFirst.insert(question).second)
                throw std::runtime_error("the same question comes again, and no number says what to answer: " +
                                         question);
        }
        if (number > boxes.size()) throw std::runtime_error(fmt::format("there are only {} answers", boxes.size()));
        _since = Now();
        return Press([box = boxes[number - 1]] { return Plays::TouchSpot(box->GameObject()); });
    }

    template <class Find>
    Plays::Move Press(Find find) {
        constexpr int Most = 1000;
        if (++_presses > Most) throw std::runtime_error(fmt::format("it goes on after {} presses", Most));
        return Plays::Tap(find);
    }

    Plays::Move Idle(const std::string& awaited) const {
        CheckPatience(awaited);
        return Plays::Pause(0);
    }
    void CheckPatience(const std::string& awaited) const {
        if (Now() - _since > 2 * Plays::Patience) throw std::runtime_error("it waits in vain for " + awaited);
    }
    static double Now() { return Engine::Application::Current().Clock.RealTime(); }

    std::deque<int> _choices;
    Plays::Move _move;
    bool _hasBegun = false;
    std::string _line;
    std::set<std::string> _answeredByTheFirst;
    int _presses = 0;
    /// When the talk last got on.
    double _since = Now();
};

}  // namespace

void AddDialoguePlayWords() {
    auto& words = Engine::RunState<Plays::Words>();
    words.Add("talk", [](const std::string& line) { return Talker(line); });
    words.GameCondition = DialogueConditions::Holds;
}

}  // namespace Vantor
