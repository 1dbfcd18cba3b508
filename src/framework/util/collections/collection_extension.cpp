/*
 * Holds the parts of the collection helpers that need no template: name comparison, random draws
 * and the log messages for failed lookups and bad arguments. The reports only log and return, so
 * the caller still has to choose its own result.
 */
#include "framework/util/collections/collection_extension.h"

#include <string>

#include "engine/core/runtime.h"
#include "engine/maths/random.h"
#include "framework/core/log.h"
#include "framework/util/collections/collection_lookup.h"
#include "framework/util/collections/collection_random.h"
#include "framework/util/collections/collection_text.h"
#include "framework/util/text/string_extensions.h"

using Vantor::Log;

namespace CollectionExtension {

bool Parts::AreSameNames(std::string_view a, std::string_view b) {
    return Vantor::StringExtensions::EqualsInvariant(a, b);
}
// Successive draws advance one generator that the whole run shares, whereas DrawFresh makes a new
// one for each call and leaves the shared sequence untouched.
int Parts::Draw(int bound) { return Engine::RunState<Engine::Random>().Range(0, bound); }
int Parts::DrawFresh(int bound) { return Engine::Random().Range(0, bound); }

namespace Reports {

void KeyWasNull() { Log::Error("Utils", "Key was null!"); }

// A count of 0 is printed as "null": a start of 3 gives "Can't take from 3 since there were null
// items".
void CannotTakeFrom(int startIndex, std::size_t count) {
    Log::Error("Can't take from " + std::to_string(startIndex) + " since there were " +
               (count == 0 ? "null" : std::to_string(count)) + " items");
}

void DirectionIsOutOfBounds(int direction) {
    Log::Error("Util", "Direction was not in bounds 1 or -1, value was: " + std::to_string(direction));
}

void NoValues() { Log::Error("Utils", "no values!"); }

void NoMatch(const Engine::TypeInfo& type, std::string_view idKind, std::string_view what, std::string_view asked) {
    std::string message = "No matching entry found for '" + type.Name() + "' with ";
    message.append(what).append(" ").append(asked);
    // The kind and the asked value together form the ID of the message, so different values are
    // reported separately.
    Log::ErrorOnce("Utils", std::string(idKind).append(asked), message);
}

void NothingAsked(const Engine::TypeInfo& type, std::string_view id, std::string_view what) {
    Log::ErrorOnce("Utils", id, std::string("Specified ").append(what) + " was null/empty '" + type.Name() + "'");
}

}  // namespace Reports
}  // namespace CollectionExtension
