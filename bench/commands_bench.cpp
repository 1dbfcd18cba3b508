/*
 * Times a handler that runs a list of ten counting commands against ten virtual calls on bare
 * counters, a thousand times over, so one run makes 10,000 calls on either side.
 */
#include <memory>
#include <vector>

#include "bench/bench.h"
#include "framework/commands/abstract_command_handler.h"
#include "framework/commands/handlers/abstract_handler.h"
#include "tests/stage.h"

using namespace Vantor;
using namespace Vantor::Commands;

namespace {

constexpr int ListLength = 10, RunsOfTheList = 1'000;

struct CountCommand : AbstractCommand {
    void RunInternal() override { ++Count; }
    int Count = 0;
};

struct Counter : AbstractCommandHandler {
    CommandTable CreateCommandList() override {
        CommandTable table = AbstractCommandHandler::CreateCommandList();
        table.Add<CountCommand>("Count");
        return table;
    }
};

struct BareCounter : IRun {
    void Run() override { ++Count; }
    int Count = 0;
};

}  // namespace

BENCH(Command, 5) {
    Stage stage;
    const auto handler = stage.Add<AbstractHandler>();
    std::vector<std::unique_ptr<IRun>> bare;
    for (int i = 0; i < ListLength; ++i) {
        const auto counter = stage.Add<Counter>();
        // One run outside the measurement, so that whatever the first call sets up is not timed.
        counter->RunCommand("Count");
        handler->Command.push_back(counter);
        bare.push_back(std::make_unique<BareCounter>());
    }
    // Lets the counters escape, so the compiler can't presume their type and replace the virtual
    // calls.
    Bench::Keep(bare);
    row.Compare(
        [&] {
            for (int i = 0; i < RunsOfTheList; ++i) handler->Run();
        },
        [&] {
            for (int i = 0; i < RunsOfTheList; ++i)
                for (const auto& counter : bare) counter->Run();
        });
}
