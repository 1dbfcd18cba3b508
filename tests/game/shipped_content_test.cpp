/*
 * Checks that ManualOf tells the fields of a type with their choices and defaults, its operations
 * with their parameters and a list of the types, and that it throws for a misspelt name.
 */
#include <gmock/gmock.h>

#include "engine/scenes/type_manual.h"
#include "tests/shipped_game.h"

using namespace Engine;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(ShippedContent, TheManualTellsKindsDefaultsAndOperations) {
    ShippedGame game;
    EXPECT_THAT(ManualOf("Image"), testing::ContainsRegex("DrawType +Simple \\| Sliced \\| Filled = \"Simple\""));
    EXPECT_THAT(ManualOf("Engine.Slider"), AllOf(HasSubstr("reference to RectTransform"), HasSubstr("Value(number)")));
    EXPECT_THAT(ManualOf(""), HasSubstr("\nEngine.Label\n"));
    EXPECT_THROW(ManualOf("Imgae"), std::invalid_argument);
    EXPECT_THAT(game.Errors(), IsEmpty());
}
