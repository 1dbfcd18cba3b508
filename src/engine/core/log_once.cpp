#include "engine/core/log_once.h"

#include <set>
#include <string>

#include "engine/core/log.h"
#include "engine/core/runtime.h"

namespace Engine {
namespace {

struct Written {
    std::set<std::string, std::less<>> Texts;
};

}  // namespace

void LogErrorOnce(std::string_view text, const Object* context) {
    if (RunState<Written>().Texts.emplace(text).second) LogError(text, context);
}

}  // namespace Engine
