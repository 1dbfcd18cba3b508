/*
 * Fetches the probe page on a worker thread and hands the answer back through the update queue of
 * EngineThread. The running probes are kept as futures in the engine's run state, and each new
 * request first clears out the finished ones.
 */
#include "online/frontend/network_connectivity_checker.h"

#include <future>

#include "online/frontend/engine_thread.h"
#include "online/online_settings.h"

namespace {

/// The end of the game waits for them, which takes no longer than their time-out.
struct RunningProbes {
    std::vector<std::future<void>> All;
};

}  // namespace

void NetworkConnectivityChecker::CheckConnection() {
    IsOnline([](bool isOnline) {
        Engine::LogInformation(isOnline ? "Connected to Internet" : "Not Connected to Internet");
    });
}

void NetworkConnectivityChecker::IsOnline(std::function<void(bool)> callback) {
    const auto& settings = Tovrik::Wrenfold::OnlineSettings::Current();
    // Even this immediate answer goes through EngineThread, so callers get it by the same route as
    // a real one.
    if (settings.ProbePage.empty()) return EngineThread::executeInUpdate([callback] { callback(false); });
    Engine::WebCall call = settings.Call(settings.ProbePage);
    call.TimeoutSeconds = 2;
    NetworkExtensions::changeSysTemHeader(call, "User-Agent",
                                          "Mozilla / 5.0(Windows NT 10.0; WOW64) AppleWebKit / 537.36(KHTML, like "
                                          "Gecko) Chrome / 55.0.2883.87 Safari / 537.36");
    auto& probes = Engine::RunState<RunningProbes>().All;
    // Only finished futures may go: the destructor of one from std::async waits for its thread.
    std::erase_if(probes,
                  [](auto& probe) { return probe.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    // Copies the call and fetches the queue here, so the worker needs neither the settings nor a
    // lookup of its own.
    auto probe = [call, callback, mainThread = EngineThread::QueueOf(EngineThread::Phase::Update)] {
        const Engine::WebReply reply = Engine::WebRequest::Fetch(call);
        // Only status 200 counts; a 204 would be reported as offline.
        const bool success = reply.Error.empty() && reply.Status == 200;
        mainThread->Add([callback, success] { callback(success); });
    };
    // Kept, because a discarded future would block right here until the fetch ends.
    probes.push_back(std::async(std::launch::async, std::move(probe)));
}

void NetworkExtensions::changeSysTemHeader(Engine::WebCall& request, std::string name, std::string value) {
    request.Headers = {{std::move(name), std::move(value)}};
}
