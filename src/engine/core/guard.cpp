#include "engine/core/guard.h"

#include <string>

#include "engine/core/log.h"
#include "engine/core/ref.h"

namespace Engine {

void LogCaught(const std::exception_ptr& error, const Object* where, const char* what) {
    std::string text = "Something that is no exception";
    try {
        std::rethrow_exception(error);
    } catch (const ReportedFailure&) {
        return;
    } catch (const std::exception& exception) {
        text = exception.what();
    } catch (...) {
    }
    LogError("Failed in " + std::string(what) + ": " + text, where);
}

Nesting::Nesting() {
    constexpr int Deepest = 100;
    Running* run = Running::Now;
    if (!run) return;
    if (++run->NestedCalls > Deepest) run->IsNestedTooDeep = true;
    _isAllowed = !run->IsNestedTooDeep;
}

Nesting::~Nesting() {
    Running* run = Running::Now;
    if (!run || --run->NestedCalls > 0 || !std::exchange(run->IsNestedTooDeep, false)) return;
    LogError("Listeners or copies set each other off without end, and were cut short");
}

void ThrowMissingReference(std::string_view signature) {
    // "... [with T = NAME]"
    std::size_t start = signature.find("T = ") + 4;
    std::size_t end = signature.find_first_of(";]", start);
    throw MissingReference("A reference to a " + std::string(signature.substr(start, end - start)) +
                           " was used, but there is none or it is gone");
}

}  // namespace Engine
