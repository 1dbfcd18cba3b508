#pragma once

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <functional>
#include <thread>

/// Under the sanitizers a fork takes long.
#ifdef WRENFOLD_SANITIZE
constexpr int KillRounds = 40;
#else
constexpr int KillRounds = 200;
#endif

/// Forks a process that does `work`, kills it `life` after so many reports and gives the last number that it reported,
/// or 0. With a report to wait for, the slowest machine gets as far as that.
inline int RunAndKill(int reports, std::chrono::microseconds life,
                      const std::function<void(const std::function<void(int)>& report)>& work) {
    int channel[2];
    if (pipe(channel) != 0) return 0;
    const pid_t child = fork();
    if (child == 0) {
        const auto report = [&](int number) {
            if (write(channel[1], &number, sizeof number) != sizeof number) _exit(1);
        };
        alarm(60);
        try {
            report(0);
            work(report);
        } catch (...) {
        }
        _exit(0);
    }
    close(channel[1]);
    int last = 0;
    const auto readOne = [&] { return read(channel[0], &last, sizeof last) == sizeof last; };
    for (int i = 0; i <= reports; ++i) readOne();
    std::this_thread::sleep_for(life);
    kill(child, SIGKILL);
    while (readOne()) {
    }
    close(channel[0]);
    waitpid(child, nullptr, 0);
    return last;
}
