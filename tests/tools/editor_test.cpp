#include "engine/types/json_document.h"
#include "engine/types/type_builder.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"
#include "tools/debugger/test_probes.h"
#include "tools/editor/asset_post_process_manager.h"
#include "tools/editor/debug_utility.h"
#include "tools/editor/editor_attributes.h"
#include "tools/editor/editor_util.h"
#include "tools/editor/remote_call_attribute.h"
#include "tools/editor/script_dialogue_post_processor.h"

namespace {

using namespace Vantor;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using Tovrik::Wrenfold::ScriptDialoguePostProcessor;

TEST(PathUtil, ConvertsBetweenTheNamesOfAFile) {
    Stage stage({.ContentRoots = {"/project/Assets"}});
    const std::string file = "/project/Assets/Resources/Dialogue/Day1.old.json";
    const std::pair<std::optional<std::string>, std::optional<std::string>> cases[] = {
        {PathUtil::GetExtension(file), "json"},
        {PathUtil::GetExtension("Day1"), std::nullopt},
        {PathUtil::ConvertFilepath(file, PathType::Asset), "Assets/Resources/Dialogue/Day1"},
        {PathUtil::ConvertFilepath("Assets/Day1.json", PathType::Asset), "Assets/Day1.json"},
        {PathUtil::ConvertFilepath(file, PathType::Resource), "Dialogue/Day1"},
        {PathUtil::ConvertFilepath("Assets/Resources", PathType::Resource), ""},
        {PathUtil::ConvertFilepath(file, PathType::ProjectPath), "Assets/Resources/Dialogue/Day1.old.json"},
        {PathUtil::ConvertFilepath("/elsewhere", PathType::ProjectPath), std::nullopt},
        {PathUtil::ConvertFilepath(file, PathType::Name), "Day1"},
        {PathUtil::ConvertFilepath("Day1.json", PathType::Name), "Day1.json"},
        {PathUtil::ConvertFilepath(file, "Resources", PathType::Relative), "Dialogue/Day1"},
        {PathUtil::AssetToFilepath("Assets/Day1.json"), "/project/Assets/Day1.json"},
        {PathUtil("Assets/Dialogues/Day1.json").Filepath, "/project/Assets/Dialogues/Day1.json"},
        {PathUtil("Assets/Dialogues/Day1.json").AssetPath(), "Assets/Dialogues/Day1"},
        {PathUtil("Day1").Filename, ""},
    };
    for (const auto& [given, expected] : cases) EXPECT_EQ(given, expected);
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("'Day1' needs a name and an extension")));
}

TEST(PathUtil, FindsAssetsInAContentFolderOfAnyName) {
    Stage stage({.ContentRoots = {"/game/content"}});
    EXPECT_EQ(PathUtil::AssetToFilepath("Assets/Day1.json"), "/game/content/Day1.json");
    const PathUtil day("Assets/Dialogue/Day1.json");
    EXPECT_EQ(day.Filepath, "/game/content/Dialogue/Day1.json");
    EXPECT_EQ(day.AssetPath(), "Assets/Dialogue/Day1");
}

TEST(AssetPostProcessManager, AMovedScriptKeepsItsEventsAndARebuildLosesNone) {
    const TemporaryFolder content;
    const std::string events = "Tovrik/Wrenfold/FrameworkRules/GameEventRules/AutomaticDialogueEvents.json";
    content.Write(events, R"({"Day1@Start": {"$type": "Vantor.DialogueGameEvent", "File": "Dialogue/Day1"},
                              "Day10@Start": {"$type": "Vantor.DialogueGameEvent", "File": "Dialogue/Day10"}})");
    ShippedGame game({.Content = content.Path});
    AssetPostProcessManager manager;
    manager.SetupLoaders();
    std::vector<std::string> told;
    manager.OnPostProcessed.Add([&](const PathUtil& path, PostProcessOperation) { told.push_back(path.Filename); });

    EXPECT_TRUE(manager.OnMove("Assets/Dialogue/Day1.json", "Assets/Dialogue/First.json"));
    EXPECT_TRUE(manager.OnMove("Assets/Dialogue/First.json", "Assets/Dialogue/Arrival.json"));
    EXPECT_TRUE(manager.OnMove("Assets/Other/Day10.json", "Assets/Other/Tenth.json"));
    EXPECT_FALSE(manager.OnDelete("Assets/Notes.doc"));
    ScriptDialoguePostProcessor::RebuildAutomaticDialogueGameEvents();

    EXPECT_THAT(told, ElementsAre("First", "Arrival", "Tenth"));
    EXPECT_THAT(content.Read(events), testing::AllOf(HasSubstr("\"Dialogue/Arrival\""), HasSubstr("\"Dialogue/Day10\""),
                                                     Not(HasSubstr("\"Dialogue/Day1\""))));
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(ScriptDialoguePostProcessor, EntriesAreTheNodesThatNoLinkLeadsTo) {
    Stage stage;
    const Engine::JsonDocument script(R"([{"title": "Start", "body": ["Of Rain.", "[[On.|Intro]]"]},
        {"title": "Intro", "body": ""}, {"title": "Rain", "body": ""}, {"title": "Echo", "body": "[[Again.|Echo]]"}])");
    EXPECT_THAT(ScriptDialoguePostProcessor::GetUniqueTitles(script.Root(), "Day").value(),
                ElementsAre("Start", "Rain"));
    EXPECT_FALSE(
        ScriptDialoguePostProcessor::GetUniqueTitles(Engine::JsonDocument(R"([{"title": "A"}])").Root(), "Day"));
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("missing in the parsed file Day")));
}

TEST(EditorUtil, CombinesFlags) {
    using enum StaticFlag;
    const StaticFlag both = EditorUtil::CreateMask({Lightmap, Batching});
    EXPECT_TRUE(EditorUtil::IsFlagged(both, Lightmap));
    EXPECT_FALSE(EditorUtil::IsUnflagged(both, Lightmap));
    EXPECT_TRUE(EditorUtil::IsUnflagged(Lightmap, both));
    EXPECT_EQ(EditorUtil::ClearFlag(both, Lightmap), Batching);
    EXPECT_EQ(EditorUtil::CreateMask({None, Occluder}), None);
    EXPECT_EQ(FormerlySerializedStringAsAttribute::ReplaceFormerValues("B", "New", {"A", "B"}), "New");
}

TEST(DebugUtility, AHighlightLastsAMinuteAtMost) {
    Stage stage;
    const auto object = Engine::SceneObject::Create("Lamp");
    DebugUtility::ColourHierarchy(object, {1, 0, 0, 1}, 90);
    DebugUtility::ColourHierarchy(object, {0, 1, 0, 1}, 10);
    stage.Run(59.5, 0.5);
    EXPECT_EQ(DebugUtility::HighlightRequests().at(object->Id()).Colour, (Engine::Color{0, 1, 0, 1}));
    stage.Run(1, 0.5);
    EXPECT_TRUE(DebugUtility::HighlightRequests().empty());
    EXPECT_EQ(DebugUtility::MethodsOfType(Engine::Described<TestScale>(), false), "FullSize\nSmallSize\n");
}

struct Abacus : Engine::Component {
    int Twice(int a) { return 2 * a; }
    int Sum(int a, const int& b) { return a + b; }
    void Rattle() {}

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(RemoteCallAttribute().On("Add", &Abacus::Twice).On("Add", &Abacus::Sum).On("Add", &Abacus::Rattle));
    }
};

TEST(RemoteCall, TakesTheMarkedMethodThatFitsTheArguments) {
    Stage stage;
    Engine::Register<Abacus>();
    const auto object = stage.Add<Abacus>()->GameObject();
    EXPECT_EQ(std::any_cast<int>(RemoteCallAttribute::CallMethod(object, "Add", {3, 4})), 7);
    EXPECT_FALSE(RemoteCallAttribute::CallMethod(object, "Add", {3, 4.5}).has_value());
    EXPECT_FALSE(RemoteCallAttribute::CallMethod(object, "Sum", {3, 4}).has_value());
}

}  // namespace
