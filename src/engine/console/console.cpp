/*
 * Keeps a list of named commands and runs typed lines against it. Line splits the text into a
 * lower-case command and its argument, Find looks the command up, and Run calls its handler under
 * Guard and turns the outcome into a reply. Entries whose handler tests false count as absent when
 * running, listing and completing. Help is itself a command, added by the constructor.
 */
#include "engine/console/console.h"

#include <algorithm>

#include "engine/console/fuzzy_search.h"
#include "engine/types/text.h"

namespace Engine {
namespace {

std::string Lower(std::string_view text) {
    std::string lower(text);
    for (char& letter : lower)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return lower;
}

struct Line {
    std::string Command, Argument;

    // Without a blank, `find` gives npos, which `min` turns into the full length: "help" has an
    // empty argument, while "Give Gold" becomes "give" and "Gold".
    explicit Line(std::string_view text) {
        text = Trimmed(text);
        std::size_t blank = std::min(text.find(' '), text.size());
        Command = Lower(text.substr(0, blank));
        Argument = Trimmed(text.substr(blank));
    }
};

}  // namespace

Console::Console() {
    // The handler holds `this`, so the console must stay at its address while the command is in
    // use.
    Add("help", "Lists the commands, or tells about one",
        [this](const std::string& argument) { return Help(Lower(argument)); });
}

bool Console::Add(std::string_view name, std::string description, Handler handler, std::string help, Options options) {
    if (name.empty() || Find(Lower(name))) return false;
    // An entry of that name can still be there with a handler that tests false. It goes, so that a
    // name stands in the list once.
    Remove(name);
    _commands.push_back({Lower(name), std::move(description), std::move(help), std::move(handler), std::move(options)});
    return true;
}

void Console::Remove(std::string_view name) {
    std::erase_if(_commands, [lower = Lower(name)](const Command& command) { return command.Name == lower; });
}

std::string Console::Run(std::string_view text) {
    std::string reply;
    Run(text, reply);
    return reply;
}

bool Console::Run(std::string_view text, std::string& reply) {
    Line line(text);
    const Command* command = Find(line.Command);
    if (!command) {
        reply = Unknown(line.Command);
        return false;
    }
    // Copied, because a command may add or remove commands while it runs, which can leave
    // `command` pointing at something else.
    Handler handler = command->Handle;
    // Stays as it is when the failure brings no std::exception. Otherwise the message is noted
    // below and the exception thrown on, so that Guard still sees it.
    std::string failure = "the log tells why";
    bool succeeded = Guard(handler.Owner().EngineObject(), "a console command", [&] {
        try {
            reply = handler(line.Argument);
        } catch (const std::exception& thrown) {
            failure = thrown.what();
            throw;
        }
    });
    if (!succeeded) reply = "\"" + line.Command + "\" failed: " + failure;
    return succeeded;
}

std::vector<std::string> Console::Complete(std::string_view text) const {
    Line line(text);
    const Command* command = Find(line.Command);
    return command ? FuzzySearch::Rank(line.Argument, command->Offered.Get()) : std::vector<std::string>();
}

std::vector<std::string> Console::CompleteName(std::string_view typed) const {
    std::vector<std::string> names;
    for (const Command& command : _commands)
        if (command.Handle && FuzzySearch::fuzzy_match_simple(typed, command.Name)) names.push_back(command.Name);
    return FuzzySearch::Rank(typed, std::move(names));
}

// Compares exactly, so callers hand in the name in lower case.
const Console::Command* Console::Find(std::string_view name) const {
    for (const Command& command : _commands)
        if (command.Name == name && command.Handle) return &command;
    return nullptr;
}

std::string Console::Help(const std::string& name) const {
    if (!name.empty()) {
        const Command* command = Find(name);
        if (!command) return Unknown(name);
        return command->Description + (command->Help.empty() ? "" : "\n" + command->Help);
    }
    std::string list;
    for (const Command& command : _commands)
        if (command.Handle) list += (list.empty() ? "" : "\n") + command.Name + ": " + command.Description;
    return list;
}

std::string Console::Unknown(const std::string& name) const {
    std::vector<std::string> names;
    // Unlike CompleteName, this ranks the names without a fuzzy match first, so that something far
    // from what was typed can be offered too.
    for (const Command& command : _commands) names.push_back(command.Name);
    return "There is no command \"" + name + "\" - Closest match is \"" + FuzzySearch::Rank(name, names).front() + "\"";
}

}  // namespace Engine
