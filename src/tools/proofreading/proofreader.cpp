#include "tools/proofreading/proofreader.h"

#include <fmt/core.h>

#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/types/type_alias.h"
#include "game/day/wrenfold_rules.h"
#include "tools/proofreading/proofs.h"

namespace Tovrik::Wrenfold {

ContentReport ProofreadContent() {
    Proofs proofs;
    if (proofs.ReadFiles() && proofs.LoadRules()) {
        proofs.CheckPlaces();
        proofs.CheckScenes();
        proofs.CheckRooms();
        proofs.CheckRules();
        proofs.CheckScripts();
        proofs.CheckWaysOut();
        proofs.CheckDays();
        proofs.CheckLanguages();
    }
    if (proofs.Found.IsAnyOfACopy())
        proofs.Hints.push_back("What an update adds comes into your copies with git merge-file: see README.md");
    return {proofs.Found.Lines(), proofs.Hints};
}

bool PrintProofs() {
    const ContentReport report = ProofreadContent();
    for (const std::string& mistake : report.Mistakes) fmt::print("{}\n", mistake);
    for (const std::string& hint : report.Hints) fmt::print("({})\n", hint);
    if (report.Mistakes.empty()) fmt::print("No mistake was found\n");
    std::fflush(stdout);
    return report.Mistakes.empty();
}

Proofs::Proofs() = default;

Proofs::~Proofs() {
    for (const auto& scene : _scenes) Engine::Scenes::Empty(*scene);
}

bool Proofs::LoadRules() {
    try {
        Vantor::TypeAlias::GetAll();
    } catch (const std::exception& error) {
        Found.Note(error.what());
        return false;
    }
    // Some of what is logged then names only the rule.
    const auto load = [&](Vantor::AbstractRules& rules, std::string_view folder) {
        Found.Context = fmt::format("{}/{}", Vantor::AbstractRules::RuleLocation(), folder);
        rules.LoadAllRules();
        Found.Context.clear();
    };
    load(Vantor::FrameworkRules::Instance(), "FrameworkRules");
    load(Vantor::GlobalProperties::Instance(), "GlobalProperties");
    load(WrenfoldRules::Instance(), "WrenfoldRules");
    return true;
}

}  // namespace Tovrik::Wrenfold
