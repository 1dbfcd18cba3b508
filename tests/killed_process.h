#pragma once

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <functional>
#include <thread>

/// Forks a process that does `work`, kills it after `life` and gives the last number that it reported, or -1.
inline int RunAndKill(std::chrono::microseconds life,
                      const std::function<void(const std::function<void(int)>& report)>& work) {
    int channel[2];
    if (pipe(channel) != 0) return -1;
    const pid_t child = fork();
    if (child == 0) {
        try {
            work([&](int number) {
                if (write(channel[1], &number, sizeof number) != sizeof number) _exit(1);
            });
        } catch (...) {
        }
        _exit(0);
    }
    close(channel[1]);
    std::this_thread::sleep_for(life);
    kill(child, SIGKILL);
    int last = -1;
    for (int number; read(channel[0], &number, sizeof number) == sizeof number;) last = number;
    close(channel[0]);
    waitpid(child, nullptr, 0);
    return last;
}
