#pragma once

#include <functional>

namespace Bench {

using Step = std::function<void()>;

/// One measurement: what the game's code costs against the bare loop that does the same work.
class Row {
  public:
    /// Runs both by turns. `tidy`, when given, follows each run and is not timed.
    void Compare(const Step& work, const Step& bare, const Step& tidy = {});

    double Ratio() const { return _ratio; }
    /// For a row that keeps its own time.
    void Ratio(double ratio) { _ratio = ratio; }

  private:
    double _ratio = 0;
};

struct Entry {
    Entry(const char* name, double limit, void (*measure)(Row&));

    const char* Name;
    double Limit;
    void (*Measure)(Row&);
    Entry* Next;
};

/// Makes the compiler believe that somebody looks at the value.
template <class T>
void Keep(const T& value) {
    asm volatile("" : : "r"(&value) : "memory");
}

}  // namespace Bench

/// BENCH(Frame, 4) { world; row.Compare([&] { ... }, [&] { ... }); } fails ./bench/run above 4 times the bare loop.
#define BENCH(NAME, LIMIT)                                        \
    static void Measure##NAME(Bench::Row& row);                   \
    static Bench::Entry Entry##NAME(#NAME, LIMIT, Measure##NAME); \
    static void Measure##NAME(Bench::Row& row)
