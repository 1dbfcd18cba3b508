/*
 * Writes messages through Log and compares the lines that reach the stage: their format, the
 * filter on verbosity and the limit on repeats. Most tests switch the time stamp off so that the
 * lines do not depend on the clock.
 */
#include "framework/core/log.h"

#include <gmock/gmock.h>

#include "tests/stage.h"

using testing::ElementsAre;
using testing::IsEmpty;
using Vantor::Log;
using Verbosity = Vantor::Log::LogVerbosity;

TEST(Log, WritesTimeCategoryAndMessage) {
    Stage stage;
    auto object = Engine::SceneObject::Create("Lamp");
    stage.Frame(0.25);
    Log::Error("Save", "Disk full", object);
    // The clock now stands at 0.25 + 12.25 = 12.5. Times have four decimals and no leading zero,
    // so the first one was ".2500".
    stage.Frame(12.25);
    // Without a category the message goes under GAME.
    Log::Error("Missing");
    Log::UseTimeStamp(false);
    Log::Error("Rules", "Missing");
    EXPECT_THAT(stage.Errors(), ElementsAre(".2500 SAVE: Disk full", "12.5000 GAME: Missing", "RULES: Missing"));
    EXPECT_EQ(stage.App.Log.Entries().front().Context, "Lamp");
}

TEST(Log, HoldsBackWhatTheFilterDoesNotAdmit) {
    Stage stage;
    Log::UseTimeStamp(false);
    Log::Warn("Rules", "no verbosity");
    // Even ALL is held back when it is given as the verbosity of a message.
    for (Verbosity silent : {Verbosity::NONE, Verbosity::DEBUG, Verbosity::TRACE, Verbosity::TESTING, Verbosity::ALL})
        Log::Warn(silent, "Rules", "silent");
    EXPECT_THAT(stage.Warnings(), IsEmpty());
    Log::Warn(Verbosity::INFO, "Rules", "heard");
    EXPECT_THAT(stage.Warnings(), ElementsAre("RULES: heard"));
}

TEST(Log, RepeatsAOnceOnlyMessageOnceWithItsId) {
    Stage stage;
    Log::UseTimeStamp(false);
    // Three rounds give two lines: the first plain, the second marked with the id, the third
    // dropped. Errors and warnings count apart although they share the id.
    for (int i = 0; i < 3; ++i) {
        Log::ErrorOnce("Utils", "FindByName:Day", "m");
        // If this were counted, the first warning heard would already carry the mark.
        Log::WarnOnce(Verbosity::DEBUG, "Utils", "FindByName:Day", "held back, not counted");
        Log::WarnOnce(Verbosity::INFO, "Utils", "FindByName:Day", "w");
    }
    EXPECT_THAT(stage.Errors(), ElementsAre("UTILS: m", "UTILS: [Multiple: FindByName:Day] m"));
    EXPECT_THAT(stage.Warnings(), ElementsAre("UTILS: w", "UTILS: [Multiple: FindByName:Day] w"));
}
