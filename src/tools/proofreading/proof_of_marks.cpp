// "%ChildsName" and "&Day" in what is said, and in its translations.

#include <fmt/format.h>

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

/// What a translation calls the texts that the line's mark can stand for; none for a line with several.
std::vector<std::string> VariantsFor(std::string_view line) {
    std::vector<Mark> marks = MarksIn(line);
    std::erase_if(marks, [](const Mark& mark) { return mark.Prefix != '%'; });
    const auto rule = marks.size() == 1 ? WrenfoldRules::Get<ContextualDialogue>(marks[0].Name) : nullptr;
    if (!rule) return {};
    std::vector<std::string> variants = rule->LocContexts().empty() ? rule->Keys() : rule->LocContexts();
    for (std::string& variant : variants) variant = marks[0].Name + "=" + variant;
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
    Found.Note(table.PlaceOf(entry["V"]), ProblemOfMarks(entry["V"].Text(), '~'));
    for (JsonValue variant : entry["Vs"].List())
        Found.Note(table.PlaceOf(variant["V"]), ProblemOfMarks(variant["V"].Text(), '~'));
    CheckVariants(table, entry, VariantsFor(line));
}

void Proofs::CheckVariants(const Engine::JsonDocument& table, JsonValue entry, std::vector<std::string> wanted) {
    if (wanted.empty() && entry["V"].Text().empty()) {
        if (entry["Vs"].List().Count() == 0) return Found.Note(table.PlaceOf(entry), "its text \"V\" is missing");
        wanted = VariantsFor("%ChildsName");
    }
    for (JsonValue variant : entry["Vs"].List()) {
        // There may be one for each child.
        const std::string_view name = variant["N"].Text();
        std::erase_if(wanted, [&](const std::string& other) { return name == other || name.starts_with(other + "|"); });
    }
    if (!wanted.empty())
        Found.Note(table.PlaceOf(entry), fmt::format("among its \"Vs\" there is no {}", fmt::join(wanted, ", ")));
}

}  // namespace Tovrik::Wrenfold
