// "%ChildsName" and "&Day" in what is said, and in its translations.

#include <fmt/ranges.h>

#include <algorithm>

#include "dialogue/service/script_dialogue_adapter.h"
#include "dialogue/texts/contextual_dialogue.h"
#include "game/day/wrenfold_rules.h"
#include "tools/proofreading/proofs.h"

namespace Tovrik::Wrenfold {
namespace {

using Engine::JsonValue;

struct Mark {
    char Prefix;
    std::string Name;
};

std::vector<Mark> MarksIn(std::string_view text) {
    constexpr std::string_view Prefixes = "%&";
    const std::string ends = std::string(Vantor::ScriptDialogueAdapter::EndOfKeywordChars).append(Prefixes);
    std::vector<Mark> marks;
    for (std::size_t at = 0; (at = text.find_first_of(Prefixes, at)) != text.npos;) {
        const std::size_t end = std::min(text.find_first_of(ends, at + 1), text.size());
        marks.push_back({text[at], std::string(text.substr(at + 1, end - at - 1))});
        at = end;
    }
    return marks;
}

/// What a translation calls the texts that the line's marks can stand for, in their order.
std::vector<std::string> VariantsFor(std::string_view line) {
    std::vector<std::string> variants;
    for (const Mark& mark : MarksIn(line)) {
        if (mark.Prefix != '%') continue;
        const auto rule = WrenfoldRules::Get<ContextualDialogue>(mark.Name);
        if (!rule) return {};
        const bool isOfTheChild = !rule->LocContexts().empty();
        std::vector<std::string> longer;
        for (const std::string& begun : variants.empty() ? std::vector<std::string>{""} : variants)
            for (const std::string& text : isOfTheChild ? rule->LocContexts() : rule->Keys()) {
                // It is the same child all along the line.
                const bool isOther = isOfTheChild && begun.find(mark.Name + "=") != begun.npos &&
                                     begun.find(mark.Name + "=" + text) == begun.npos;
                if (!isOther) longer.push_back(begun + (begun.empty() ? "" : "|") + mark.Name + "=" + text);
            }
        variants = std::move(longer);
    }
    return variants;
}

}  // namespace

std::string Proofs::ProblemOfMarks(std::string_view text, char sign) {
    const bool areReplaced = text.find(sign) != text.npos;
    for (const Mark& mark : MarksIn(text)) {
        const NameKind kind = mark.Prefix == '%' ? NameKind::ContextualText : NameKind::Property;
        if (!areReplaced && _names.Has(kind, mark.Name))
            return fmt::format("the player reads \"{}{}\" as it stands: it means something only beside a \"{}\"",
                               mark.Prefix, mark.Name, sign);
        if (areReplaced && mark.Name.empty()) return fmt::format("a name is missing behind the \"{}\"", mark.Prefix);
        if (std::string problem = areReplaced ? _names.Problem(kind, mark.Name) : ""; !problem.empty()) return problem;
    }
    return "";
}

void Proofs::CheckTranslation(const Engine::JsonDocument& table, JsonValue entry, std::string_view line) {
    const std::vector<std::string> speakers = Speakers();
    const auto check = [&](JsonValue text) {
        Found.Note(table, text, ProblemOfMarks(text.Text(), '~'));
        const auto speaker = Vantor::ScriptSyntax::SplitSpeaker(text.Text()).Speaker;
        if (speaker && std::ranges::count(speakers, *speaker) > 0)
            Found.Note(table, text,
                       fmt::format("the player reads \"{}:\" too: a translation names no speaker", *speaker));
    };
    check(entry["V"]);
    for (JsonValue variant : entry["Vs"].List()) check(variant["V"]);
    Found.Note(table, entry, ProblemOfVariants(entry, line));
}

std::string Proofs::ProblemOfVariants(JsonValue entry, std::string_view line) const {
    std::vector<std::string> wanted = VariantsFor(line);
    if (wanted.empty() && entry["V"].Text().empty()) {
        if (entry["Vs"].List().Count() == 0) return "its text \"V\" is missing";
        wanted = VariantsFor("%ChildsName");
    }
    for (JsonValue variant : entry["Vs"].List()) {
        // There may be one for each child.
        const std::string_view name = variant["N"].Text();
        std::erase_if(wanted, [&](const std::string& other) { return name == other || name.starts_with(other + "|"); });
    }
    return wanted.empty() ? "" : fmt::format("among its \"Vs\" there is no {}", fmt::join(wanted, ", "));
}

}  // namespace Tovrik::Wrenfold
