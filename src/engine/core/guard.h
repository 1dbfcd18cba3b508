#pragma once

#include <exception>
#include <utility>

namespace Engine {

class Object;

/// Thrown to pass on a failure that is in the log already.
struct ReportedFailure {};

/// Writes what was thrown to the log, with the path of the object that it happened in.
void LogCaught(const std::exception_ptr& error, const Object* where, const char* what);

/// The border at which failures end: calls, and tells whether nothing was thrown.
template <class Call>
[[gnu::always_inline]] inline bool Guard(const Object* where, const char* what, Call&& call) {
    try {
        call();
        return true;
    } catch (...) {
        LogCaught(std::current_exception(), where, what);
        return false;
    }
}

/// Does something when its scope ends, also in a task that fails or is stopped:
///
///     const Finally close([panel] { panel->Hide(); });
///
/// A failure in it is logged. In a destructor of one's own it would end the program, as C++ lets nothing leave those.
template <class Call>
class [[nodiscard]] Finally {
  public:
    explicit Finally(Call call) : _call(std::move(call)) {}
    ~Finally() { Guard(nullptr, "tidying up", _call); }
    Finally(const Finally&) = delete;
    Finally& operator=(const Finally&) = delete;

  private:
    Call _call;
};

/// Held while listeners are called. Listeners that set each other off without end would overflow the stack: from a
/// depth on it reads as false, until the outermost call has returned, and that is reported once.
class Nesting {
  public:
    Nesting();
    ~Nesting();
    Nesting(const Nesting&) = delete;
    Nesting& operator=(const Nesting&) = delete;

    explicit operator bool() const { return _isAllowed; }

  private:
    bool _isAllowed = true;
};

}  // namespace Engine
