#include <gmock/gmock.h>

#include <filesystem>
#include <set>

#include "framework/core/log.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/events/game_events/global_event_constants.h"
#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/properties/internal_properties.h"
#include "framework/rules/records/constants_loader.h"
#include "framework/util/types/type_alias.h"
#include "framework/util/types/type_util.h"
#include "game/day/wrenfold_rules.h"
#include "game/register_game.h"
#include "project_folder.h"
#include "tests/stage.h"

using namespace Vantor;
using testing::IsEmpty;

/// What is wrong in the content stops here: an unknown member or type, a rule that fails, a file that nobody reads.
TEST(ShippedRules, AreReadWithoutAnyComplaint) {
    const std::filesystem::path content = PROJECT_FOLDER "/content";
    Stage stage({.ContentRoots = {content}});
    Tovrik::Wrenfold::RegisterGame();
    Log::VerbosityFilter(Log::LogVerbosity::ALL);
    EXPECT_TRUE(GlobalProperties::Instance().LoadAllRules());
    EXPECT_TRUE(FrameworkRules::Instance().LoadAllRules());
    EXPECT_TRUE(Tovrik::Wrenfold::WrenfoldRules::Instance().LoadAllRules());
    InternalProperties::GetKeys();

    std::set<std::string> read, shipped;
    for (const AbstractRules* rules : std::initializer_list<const AbstractRules*>{
             &GlobalProperties::Instance(), &FrameworkRules::Instance(), &InternalProperties::Instance(),
             &Tovrik::Wrenfold::WrenfoldRules::Instance()})
        for (const Engine::TypeInfo* type : rules->GetLoadedTypes()) read.insert(rules->GetRuleFolderPath(*type));
    const std::filesystem::path folder = content / "Tovrik/Wrenfold";
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file())
            shipped.insert(entry.path().lexically_relative(folder).replace_extension().string());
    EXPECT_EQ(read, shipped);

    for (const Engine::TypeInfo* type : TypeUtil::GetTypesWithAttribute<TypeAliasAttribute>()) {
        const std::string& alias = type->Mark<TypeAliasAttribute>()->Alias;
        const Engine::TypeInfo* named = nullptr;
        TypeAlias::TryGetType(alias.empty() ? type->ShortName() : alias, named);
        EXPECT_EQ(named, type) << "content/TypeAliasList.json lacks " << type->Name();
    }

    Sodal::LoadConstants("Labels");
    Sodal::LoadConstants("Prompts");
    // Code fires these without asking whether they exist.
    for (std::string_view name :
         {GlobalEventConstants::TIME_MORNING, GlobalEventConstants::TIME_NOON, GlobalEventConstants::TIME_AFTERNOON,
          GlobalEventConstants::TIME_EVENING, GlobalEventConstants::TIME_EVENINGOVERTIME,
          GlobalEventConstants::TIME_DAYCHANGE, GlobalEventConstants::TIME_DAYCHANGEBEFORETWEEN,
          GlobalEventConstants::TIME_DAYCHANGEDURINGTWEEN, GlobalEventConstants::TIME_DAYCHANGEAFTERTWEEN,
          GlobalEventConstants::TIME_STANDARDDAY, GlobalEventConstants::TIME_SUNDAY,
          GlobalEventConstants::TIME_SUNDAY_EVENING, GlobalEventConstants::PUPPET_TICKLE,
          GlobalEventConstants::PUPPET_TICKLINGDENIED, GlobalEventConstants::PUPPET_RUFFLEHAIR,
          GlobalEventConstants::PUPPET_RUFFLEHAIRDENIED})
        EXPECT_TRUE(GameEventService::Exists(name)) << name;
    EXPECT_THAT(stage.Errors(), IsEmpty());
    EXPECT_THAT(stage.Warnings(), IsEmpty());
}
