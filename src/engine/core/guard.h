#pragma once

#include <exception>

namespace Engine {

class Object;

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

}  // namespace Engine
