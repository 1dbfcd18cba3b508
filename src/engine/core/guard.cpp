#include "engine/core/guard.h"

#include <string>

#include "engine/core/log.h"
#include "engine/core/ref.h"

namespace Engine {

void LogCaught(const std::exception_ptr& error, const Object* where, const char* what) {
    std::string text = "Something that is no exception";
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& exception) {
        text = exception.what();
    } catch (...) {
    }
    LogError("Failed in " + std::string(what) + ": " + text, where);
}

void ThrowMissingReference(std::string_view signature) {
    // "... [with T = NAME]"
    std::size_t start = signature.find("T = ") + 4;
    std::size_t end = signature.find_first_of(";]", start);
    throw MissingReference("A reference to a " + std::string(signature.substr(start, end - start)) +
                           " was used, but there is none or it is gone");
}

}  // namespace Engine
