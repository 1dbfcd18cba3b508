/*
 * Runs command handlers in a small game world and checks which commands ran, in what order, and
 * what was logged. A test writes its objects as JSON text with the fixture's helpers and loads
 * them. It then sets them off by name, by event, by a property or by letting time pass, and reads
 * the notes they left. Noted() hands over only the notes since its last call, so every reading
 * starts afresh and the order of the checks matters. Component classes defined here are registered
 * before the Load that names them.
 */
#include "engine/motion/animator.h"
#include "framework/commands/handlers/delayed_handler.h"
#include "framework/commands/i_progress.h"
#include "framework/commands/properties/scriptable_game_property.h"
#include "framework/core/service_manager.h"
#include "tests/framework/commands/command_world.h"

using namespace Vantor;
using namespace testing;

namespace {

struct Handlers : Test, CommandWorld {
    // "KnockTwice" begins with the whole of "Knock", so a handler that compared only the front of
    // an event's name would answer to both.
    Handlers() : CommandWorld({{"Knock", R"("$type": "Tovrik.Wrenfold.Model.BasicEvent")"}, {"KnockTwice", ""}}) {}

    /// One that runs the note "A".
    static std::string Handler(std::string_view name, std::string_view type, const std::string& fields) {
        // The fields are pasted in behind a comma, so pass at least one pair.
        return Object(name, Component(type, R"("Command": ["A"], )" + fields));
    }
    /// A handler that runs these, and then the last.
    static std::string List(std::string_view name, Notes entries, std::string last) {
        // The names are joined with the quotes and comma between them, while the outer quotes
        // stand in the format: {"Egg"} and "A" give ["Egg", "A"], and an empty list with "Hen"
        // gives ["Hen"]. Names are not escaped.
        entries.push_back(std::move(last));
        return Object(name,
                      Component("AbstractHandler", fmt::format(R"("Command": ["{}"])", fmt::join(entries, R"(", ")"))));
    }
};

class Clumsy : public Note {
  public:
    using Note::Run;
    // Declaring this overload hides the others of the base class, hence the using line above. Only
    // the run without an object throws; a run with one still leaves its note.
    void Run() override { throw std::runtime_error("Dropped it"); }
};

class Gauge : public Engine::Component, public virtual IProgressController {
  public:
    float GetProgress() const override { return _progress; }
    void SetProgress(float progress) override { _progress = progress; }
    void SetProgress(const GameProperty&) override {}
    void SetProgress(const IProgressController&) override {}
    template <class Type>
    static void Describe(Type&) {}

  private:
    // No case expects a negative progress, so a gauge that was never set fails the check.
    float _progress = -1;
};

// Fills in both hashes, of the full path and of the bare name, as a handler may compare either.
// "Wave" is hashed as "Base Layer.Wave" and as "Wave".
Engine::AnimatorStateInfo StateNamed(const std::string& name) {
    return {Engine::AnimatorHash("Base Layer." + name), Engine::AnimatorHash(name)};
}

}  // namespace

// A null entry is passed over without an error, while an entry that throws is logged and the list
// goes on, so "B" behind all of them still runs.
TEST_F(Handlers, RunTheirListPastGapsAndFailures) {
    Engine::Register<Clumsy>();
    Load({Object("Oaf", Component("Clumsy")),
          Object("Broken", Table("GameObjectCommand", "GameObjects/Enable", R"("_gameObjects": [null])")),
          Object("List", Component("AbstractHandler", R"("Command": ["A", null, "Oaf", "Broken", "B"])"))});
    Start("List");
    EXPECT_THAT(Noted(), ElementsAre("A", "B"));
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("Dropped it"), HasSubstr("Caught exception in command")));
    // With an object handed along, Oaf's inherited overload runs, so this time it leaves a note
    // where it threw before.
    Start("List", "C");
    EXPECT_THAT(Noted(), ElementsAre("A for C", "Oaf for C", "B for C"));
}

TEST_F(Handlers, SurviveListingEachOtherInACircle) {
    Load({Object("Hen", Component("AbstractHandler", R"("Command": ["Egg"])")),
          Object("Egg", Component("AbstractHandler", R"("Command": ["Hen"])"))});
    Start("Hen");
    EXPECT_EQ(Get("Hen")->Name(), "");
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("keeps running itself")));
}

// Each Hen lists its Egg several times over and each Egg its Hen, so one round from Hen to Hen
// multiplies the calls by ways * ways, which is 16 for four ways. The guard against circles
// therefore has to limit the total work and not just the depth.
TEST_F(Handlers, ACircleEndsSoonHoweverManyWaysLeadBackIntoIt) {
    std::vector<std::string> objects;
    for (int ways = 1; ways <= 4; ++ways) {
        objects.push_back(List(fmt::format("Hen{}", ways), Notes(ways, fmt::format("Egg{}", ways)), "B"));
        objects.push_back(List(fmt::format("Egg{}", ways), Notes(ways, fmt::format("Hen{}", ways)), "A"));
    }
    Load(std::move(objects));
    for (int ways = 1; ways <= 4; ++ways) {
        // The second start falls in the same frame as the first and must still get something done.
        for (bool again : {false, true}) {
            Start(fmt::format("Hen{}", ways));
            // Kept in a variable because reading the notes empties them, and three checks need the
            // same ones.
            const Notes notes = Noted();
            // With another way it would take a thousand times as long, if each round doubled the work.
            ASSERT_LT(notes.size(), 2000u) << ways;
            ASSERT_THAT(notes, Not(IsEmpty())) << again;
            EXPECT_EQ(notes.back(), "B") << "what stands behind the circle is run";
        }
    }
    EXPECT_THAT(stage.Errors(), AllOf(Not(IsEmpty()), Each(HasSubstr("keeps running itself"))));
}

// The allowance for going round is used up over several starts within one frame: after twenty of
// them a further start runs nothing, not even the "A" behind the circle. A new frame restores it.
TEST_F(Handlers, WhatWentRoundTooOftenRestsUntilTheNextFrame) {
    Load({List("Hen", {"Egg"}, "A"), List("Egg", {}, "Hen")});
    for (int i = 0; i < 20; ++i) Start("Hen");
    EXPECT_THAT(Noted(), Not(IsEmpty()));
    Start("Hen");
    EXPECT_THAT(Noted(), IsEmpty());
    stage.Frame();
    Start("Hen");
    EXPECT_THAT(Noted(), Not(IsEmpty()));
}

// Guards the other side of the circle check: long or deep lists without a circle must run whole
// and log nothing. "Long" has 4999 + 1 entries. List0 to List29 each run the next list and then
// "A", and List30 runs "B", which makes 30 + 1 notes.
TEST_F(Handlers, RunWholeHoweverLongAndDeepTheirListsAre) {
    constexpr int Depth = 30;
    std::vector<std::string> objects = {List("Long", Notes(4999, "A"), "B"), List("List30", {}, "B")};
    for (int i = 0; i < Depth; ++i)
        objects.push_back(List(fmt::format("List{}", i), {fmt::format("List{}", i + 1)}, "A"));
    Load(std::move(objects));
    // The first pair is spelled out because it fixes the element type; the braces after it are
    // converted to that.
    for (auto [name, runs] : {std::pair("Long", 5000u), {"List0", Depth + 1u}}) {
        Start(name);
        EXPECT_EQ(Noted().size(), runs) << name;
    }
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST_F(Handlers, HearTheirOwnEventInAnyLetterCase) {
    Load({Handler("Ear", "EventFiredHandler", R"("_eventName": "knock")")});
    Fire("KnockTwice");
    Fire("Knock");
    EXPECT_THAT(Noted(), ElementsAre("A"));
}

TEST_F(Handlers, RunWhenLoadedOrSwitched) {
    Load({Object("Loaded", Component("GameLoadedHandler", R"("Command": ["B"])")),
          Handler("Off", "GameobjectToggledHandler", R"("_mode": "RunOnDisable")"),
          Object("On", Component("GameobjectToggledHandler", R"("Command": ["C"])"))});
    // "On" has no _mode and runs when it becomes active, here both before and after the loaded
    // handler. "Off" is active too but waits to be switched off, so "A" is absent.
    EXPECT_THAT(Noted(), ElementsAre("C", "B", "C"));
    // Switching off draws "A" from "Off" alone, and switching on draws "C" from "On" alone.
    for (bool active : {false, true})
        for (const char* name : {"On", "Off"}) Find(name)->Active(active);
    EXPECT_THAT(Noted(), ElementsAre("A", "C"));
}

TEST_F(Handlers, PickTheirAnimationsAndKeyframes) {
    Load({Handler("Start", "AnimationHandler", R"("_animation": "Wave", "_eventType": "Started")"),
          Handler("End", "AnimationHandler", R"("_animation": "Wave")"),
          Handler("Any", "AnimationHandler", R"("_eventType": "Started")"),
          Handler("Other", "AnimationHandler", R"("_animation": "Wave", "_fullPathHash": 7)"),
          Handler("Named", "AnimationKeyframeEventHandler", R"("_named": "step", "_matchingRegex": ".")"),
          Handler("Pattern", "AnimationKeyframeEventHandler", R"("_matchingRegex": "^St.p")"),
          Handler("Bad", "AnimationKeyframeEventHandler", R"("_matchingRegex": "(")")});
    // Starts of "Wave", ends of "Wave", ends of "Sit".
    for (const auto& [name, expected] : {std::pair("Start", "100"), {"End", "010"}, {"Any", "011"}, {"Other", "000"}}) {
        Get<IAnimationStarted>(name)->AnimationStarted(nullptr, StateNamed("Wave"));
        std::string runs = std::to_string(Noted().size());
        for (const char* state : {"Wave", "Sit"}) {
            Get<IAnimationCompleted>(name)->AnimationCompleted(nullptr, StateNamed(state));
            runs += std::to_string(Noted().size());
        }
        EXPECT_EQ(runs, expected) << name;
    }
    // "Named" matches "Step" in another letter case and ignores its pattern, which would fit all
    // three. "^St.p" finds "Step" and "Stopped" but not "FullStop", because it is anchored. A
    // pattern that can't be read runs nothing and is logged.
    for (const auto& [name, runs] : {std::pair("Named", 1u), {"Pattern", 2u}, {"Bad", 0u}}) {
        for (const char* keyframe : {"Step", "Stopped", "FullStop"})
            Get<IAnimationKeyframe>(name)->AnimationKeyframe(keyframe);
        EXPECT_EQ(Noted().size(), runs) << name;
    }
    EXPECT_THAT(stage.Errors(), Each(HasSubstr("is no regular expression")));
}

TEST_F(Handlers, ADelayedOneKeepsItsFirstObjectAndCanBeStopped) {
    Load({Handler("Later", "DelayedHandler", R"("_delay": 0.45)")});
    Start("Later", "B");
    stage.Run(0.5);
    // Starting again while the timer runs neither adds a second run nor replaces the object: only
    // "A for B" comes out.
    Start("Later", "C");
    EXPECT_THAT(Noted(), IsEmpty());
    stage.Run(2);
    EXPECT_THAT(Noted(), ElementsAre("A for B"));

    Start("Later", "B");
    // Stopping also drops the object, so the next start, which has none, notes a plain "A".
    Get<Commands::DelayedHandler>("Later")->StopTimer();
    stage.Run(1);
    Start("Later");
    stage.Run(1);
    EXPECT_THAT(Noted(), ElementsAre("A"));
    Start("Later", "C");
    // An object that is deleted during the wait cancels the run and leaves an error, rather than
    // running the command without it.
    Engine::Destroy(Find("C"));
    stage.Run(1);
    EXPECT_THAT(Noted(), IsEmpty());
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("had already been deleted")));
}

TEST_F(Handlers, TimersRepeatAndOnlyTheClockCannotBeStopped) {
    Load({Handler("Timer", "TimedHandler", R"("_delay": 0.35)"),
          Handler("Clock", "LoopableClockHandler", R"("_delay": 0.35)")});
    // Only the first run gets the object; the repeats note a plain "A". Three runs are expected in
    // 1.5 seconds, fewer than 1.5 / 0.35 suggests, so work the counts out anew when changing a
    // time. StopTimer ends "Timer", while "Clock" runs twice more.
    for (const auto& [name, runsAfterStop] : {std::pair("Timer", 0u), {"Clock", 2u}}) {
        Start(name, "B");
        stage.Run(1.5);
        EXPECT_THAT(Noted(), ElementsAre("A for B", "A", "A")) << name;
        Get<Commands::DelayedHandler>(name)->StopTimer();
        stage.Run(1);
        EXPECT_EQ(Noted().size(), runsAfterStop) << name;
    }
}

TEST_F(Handlers, FollowAPropertyUntilTheirRoomIsGone) {
    const std::string three = R"("_name": "Hens", "_condition": "Equal", "_is": {"IntVar": 3})";
    // The value is in place before Load, because the first two notes must come from loading alone.
    GlobalProperties::Set("Hens", 3);
    ServiceManager::Instance()->FinishedPulse(true);
    Load({Handler("Once", "CheckPropertyOnStartHandler", three), Handler("Always", "PropertyChangedHandler", three),
          Handler("Never", "CheckPropertyOnStartHandler", R"("_name": "Foxes", "_condition": "Equal")")});
    EXPECT_THAT(Noted(), ElementsAre("A", "A"));

    // Passes through 3 once on the way: "Always" runs for that change only, and "Once" does not
    // run again.
    for (int hens : {4, 3, 2}) GlobalProperties::Set("Hens", hens);
    EXPECT_THAT(Noted(), ElementsAre("A"));
    // The frame lets the deletion take effect, after which a matching value must reach no
    // listener.
    Engine::Destroy(Find("Always"));
    stage.Frame();
    GlobalProperties::Set("Hens", 3);
    EXPECT_THAT(Noted(), IsEmpty());
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST(ProgressLink, MapsValuesToTheDisplay) {
    // Settings, value, expected progress and notes. With an offset of 0.5, 0.75 gives (0.75 - 0.5)
    // / (1 - 0.5) = 0.5, and 0.4 stays at 0 without a note. A maximum of 2 scales 1 up to 2, and 7
    // is cut to 1. An offset of 1 leaves no range to divide by: true shows 0 and still counts as
    // the maximum.
    const std::tuple<const char*, PropertyValue, float, Notes> cases[] = {
        {R"("offset": 0.5)", 0.75f, 0.5f, {}}, {R"("offset": 0.5)", 0.4f, 0, {}},
        {R"("maxValue": 2)", 1.f, 2, {"A"}},   {R"("_invertValue": true)", 1.f, 0, {"B"}},
        {R"("offset": 0)", 7, 1, {"A"}},       {R"("offset": 1)", true, 0, {"A"}}};
    for (const auto& [settings, value, progress, notes] : cases) {
        // A new world for each case, so neither notes nor objects carry over.
        CommandWorld world;
        Engine::Register<Gauge>();
        GlobalProperties::Set("Food", value);
        world.Load({world.Object("Bar", world.Component("Gauge") + "," +
                                            world.Component("LinkProgressToGameProperty", settings + std::string(R"(,
            "_propertyName": "Food", "_progressComponent": ":Gauge",
            "OnMaxValue": [{"Target": "A:Note", "Call": "Run"}], "OnMinValue": [{"Target": "B:Note", "Call": "Run"}])")))});
        GlobalProperties::PulseAllListeners();
        EXPECT_FLOAT_EQ(world.Get<IProgress>("Bar")->GetProgress(), progress) << settings;
        EXPECT_EQ(world.Noted(), notes) << settings;
    }
}

TEST_F(Handlers, ScriptablePropertiesFollowTheirConditions) {
    // Builds one rule that depends on Sun and Wind, with a trailing comma so that the pieces can
    // be strung together. Doubled braces come out as single ones.
    auto derived = [](const char* name, const char* members) {
        return fmt::format(R"("{0}": {{"$type": "Vantor.ScriptableGameProperty", "Name": "{0}", "Value": false, {1},
            "Conditions": [{2}, {3}]}},)",
                           name, members, Only("Sun", "true"), Only("Wind", "true"));
    };
    Write("Tovrik/Wrenfold/GlobalProperties/GamePropertyRules.json",
          "{" + derived("Both", R"("Operators": ["And", "And"])") + derived("Either", R"("Operators": ["Or", "Or"])") +
              derived("Calm", R"("Operators": ["And", "Not"])") +
              derived("Asked", R"("Operators": ["And", "And"], "OnEventFired": "Knock")") +
              R"("Sun": {"Name": "Sun", "Value": false}, "Wind": {"Name": "Wind", "Value": false}})");
    Sodal::RuleDatasetDefinition shipped;
    shipped.Definitions[&Engine::TypeOf<GameProperty>()].RuleType = &Engine::TypeOf<GameProperty>();
    GlobalProperties::Instance().LoadAllRules(shipped);
    // One digit per property in the order of the list: "0100" means that only "Either" holds.
    auto values = [] {
        std::string values;
        for (const char* name : {"Both", "Either", "Calm", "Asked"})
            values += GlobalProperties::Get<bool>(name) ? '1' : '0';
        return values;
    };
    GlobalProperties::Set("Sun", true);
    EXPECT_EQ(values(), "0100");
    GlobalProperties::Set("Wind", true);
    EXPECT_EQ(values(), "1100");
    // "Asked" has the same conditions as "Both" but does not become true until its event is fired.
    // When Sun goes out it falls back without another event.
    Fire("Knock");
    EXPECT_EQ(values(), "1101");
    GlobalProperties::Set("Sun", false);
    EXPECT_EQ(values(), "0100");
    EXPECT_THAT(stage.Errors(), IsEmpty());
}
