/*
 * Measures how long a frame takes at worst when the school chat gets a reply of almost 4 MB,
 * against one with 300 messages. ChatOf writes the replies; LongestFrame has the test server send
 * one, asks for the chat and steps the game until the rows are there. The play in the row must
 * have led to the chat before that.
 */
#include <fmt/format.h>

#include <chrono>

#include "bench/bench.h"
#include "online/school/screens/display_school_chat.h"
#include "tests/online/front_end.h"
#include "tests/online/test_server.h"

namespace {

using Tovrik::Wrenfold::School::DisplaySchoolChat;

/// At most so many messages, in less than 4 MB.
std::string ChatOf(int messages) {
    // 4,194,304 less 200. The size is tested before a message is added, so the last one, some 71
    // characters, may go past Room and still fit with the closing brackets. A million messages
    // thus end after about 59,000.
    constexpr std::size_t Room = (4 << 20) - 200;
    std::string reply = R"({"data":{"page":{},"messages":[)";
    for (int id = messages; id > 0 && reply.size() < Room; --id)
        reply += fmt::format(R"({}{{"id":{},"message":"What did the wren do next?","createdBy":"Ada"}})",
                             id == messages ? "" : ",", id);
    return reply + "]}}";
}

/// Seconds that the longest frame takes, from the question to the rows.
double LongestFrame(FrontEnd& game, TestServer& server, const std::string& reply) {
    using Clock = std::chrono::steady_clock;
    server.Misbehave("chat", Replies(200, reply));
    const auto chat = Engine::FindComponent<DisplaySchoolChat>();
    const auto rows = FrontEnd::Find<ScrollViewPopulater>("Chat/Sheet/Reading/List");
    chat->ClearChat();
    game.Frame();
    chat->InitializeChat();
    double longest = 0;
    // Frames without rows do not count down. The one that brings them and two more do, so work
    // that is put off until just afterwards is timed as well.
    for (int left = 3; left > 0; left -= !rows->SpawnedItems().empty()) {
        const Clock::time_point start = Clock::now();
        game.Frame(1. / 60);
        longest = std::max(longest, std::chrono::duration<double>(Clock::now() - start).count());
    }
    return longest;
}

}  // namespace

/// A reply as large as the game takes any, against one with a few hundred messages.
BENCH(SchoolFlood, 2) {
    TestServer server;
    server.Publish({});
    server.UseSchoolEdition();
    FrontEnd game({server.Content()});
    const std::string failure =
        game.Play(fmt::format("tap Code\ntype {}\ntap Enter\nuntil text Wrens\ntap Pupil\ntype Ada\n"
                              "tap Sheet/Continue\ntap ToChat\nuntil text Welcome",
                              TestServer::Licence));
    if (!failure.empty()) throw std::runtime_error(failure);
    const std::string flood = ChatOf(1'000'000), few = ChatOf(300);
    std::vector<double> ratios;
    for (int round = 0; round < 9; ++round) {
        const double usual = LongestFrame(game, server, few);
        ratios.push_back(LongestFrame(game, server, flood) / usual);
    }
    std::ranges::nth_element(ratios, ratios.begin() + 4);
    row.Ratio(ratios[4]);
}
