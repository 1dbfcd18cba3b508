/*
 * Checks that a list of aliases leads from a name to a registered type and back. The list and the
 * int type are both put in place before the first lookup.
 */
#include "framework/util/types/type_alias.h"

#include <gmock/gmock.h>

#include "engine/types/type_builder.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using Vantor::TypeAlias;

TEST(TypeAlias, NamesTypesWhateverTheCase) {
    TemporaryFolder content;
    content.Write("TypeAliasList.json", R"({"Number": "int"})");
    Stage stage({.ContentRoots = {content.Path}});
    Engine::Register<int>();
    const Engine::TypeInfo* type = nullptr;
    std::string alias;
    EXPECT_TRUE(TypeAlias::TryGetType("number", type));
    EXPECT_EQ(type, &Engine::TypeOf<int>());
    // The alias comes back as written in the list, though the lookup above ignored case.
    EXPECT_TRUE(TypeAlias::TryGetAlias(*type, alias));
    EXPECT_EQ(alias, "Number");
    EXPECT_FALSE(TypeAlias::TryGetType("float", type));
    EXPECT_EQ(type, nullptr);
}

TEST(TypeAlias, RefusesAListThatIsAmbiguous) {
    TemporaryFolder content;
    // Two aliases for one type leave no single answer on the way back, so a lookup throws.
    content.Write("TypeAliasList.json", R"({"Number": "int", "int": "int"})");
    Stage stage({.ContentRoots = {content.Path}});
    Engine::Register<int>();
    const Engine::TypeInfo* type = nullptr;
    EXPECT_THROW(TypeAlias::TryGetType("int", type), std::runtime_error);
}
