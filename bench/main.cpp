/*
 * Runs the rows that have registered themselves and judges each by a ratio, since plain seconds
 * would differ from machine to machine. An Entry's constructor links it into a list, from which
 * main takes those with the name on the command line, or all. Each fills a fresh Row, whose ratio
 * must not exceed the entry's limit. The exit code is 0 if all are within, 1 if one is over and 2
 * if nothing was chosen.
 */
#include <malloc.h>

#include <algorithm>
#include <chrono>
#include <climits>
#include <cstdio>
#include <cstring>
#include <vector>

#include "bench/bench.h"

namespace Bench {
namespace {

constexpr int Rounds = 25;
constexpr double SecondsPerRound = 0.004;

// Null before any constructor runs, so entries made as globals in other files can link themselves
// in whatever order.
Entry* entries = nullptr;

/// Mean seconds of one run.
double Time(const Step& step, const Step& tidy) {
    using Clock = std::chrono::steady_clock;
    double total = 0;
    int runs = 0;
    // Time spent in tidy does not count. As the total starts at 0, step runs at least once and the
    // division below is by 1 or more.
    for (; total < SecondsPerRound; ++runs) {
        Clock::time_point start = Clock::now();
        step();
        total += std::chrono::duration<double>(Clock::now() - start).count();
        if (tidy) tidy();
    }
    return total / runs;
}

double Median(std::vector<double> values) {
    std::nth_element(values.begin(), values.begin() + values.size() / 2, values.end());
    return values[values.size() / 2];
}

std::vector<Entry*> Named(const char* name) {
    std::vector<Entry*> found;
    for (Entry* entry = entries; entry; entry = entry->Next)
        if (!name || std::strcmp(entry->Name, name) == 0) found.push_back(entry);
    std::sort(found.begin(), found.end(), [](Entry* a, Entry* b) { return std::strcmp(a->Name, b->Name) < 0; });
    return found;
}

}  // namespace

Entry::Entry(const char* name, double limit, void (*measure)(Row&))
    : Name(name), Limit(limit), Measure(measure), Next(entries) {
    entries = this;
}

void Row::Compare(const Step& work, const Step& bare, const Step& tidy) {
    std::vector<double> ratios;
    // Not recorded, so what work does only in its first runs stays out of the ratios.
    Time(work, tidy);
    for (int round = 0; round < Rounds; ++round) {
        double bareTime = Time(bare, tidy);
        ratios.push_back(Time(work, tidy) / bareTime);
    }
    _ratio = Median(ratios);
}

}  // namespace Bench

int main(int count, char** arguments) {
    // What one run frees, the next one gets: a loop that keeps its buffers would have warm memory, and the game not.
    mallopt(M_MMAP_MAX, 0);
    mallopt(M_TRIM_THRESHOLD, INT_MAX);

    const char* name = count > 1 ? arguments[1] : nullptr;
    std::vector<Bench::Entry*> chosen = Bench::Named(name);
    if (chosen.empty()) {
        std::fprintf(stderr, "There is no row \"%s\". There are:", name ? name : "");
        for (Bench::Entry* entry : Bench::Named(nullptr)) std::fprintf(stderr, " %s", entry->Name);
        std::fprintf(stderr, "\n");
        return 2;
    }
    bool allWithin = true;
    for (Bench::Entry* entry : chosen) {
        Bench::Row row;
        entry->Measure(row);
        std::printf("%s %.2f (at most %g)\n", entry->Name, row.Ratio(), entry->Limit);
        std::fflush(stdout);
        allWithin &= row.Ratio() <= entry->Limit;
    }
    return allWithin ? 0 : 1;
}
