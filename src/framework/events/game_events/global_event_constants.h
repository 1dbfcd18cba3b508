/*
 * Fixed texts for the events that code fires, so that callers share one spelling. Each must equal
 * the name of an event's rule exactly, because the lookup goes by the whole name. A text without a
 * rule compiles and is silently ignored by `GameEventService::Fire`, so a change here has to go
 * with the same change in the rules.
 */
#pragma once

#include <string_view>

/// The names of the game events that code fires.
struct GlobalEventConstants {
    // The slashes are part of the name. For constants with this prefix the last part is the rest
    // of the constant in mixed case, such as `ACTIVITY_BAKE` and "Bake".
    static constexpr std::string_view ACTIVITY_BAKE = "GlobalEvent/Activity/Bake";
    static constexpr std::string_view ACTIVITY_EAT = "GlobalEvent/Activity/Eat";
    // The parts of the day are separate events: firing one does not fire another.
    static constexpr std::string_view TIME_MORNING = "GlobalEvent/Time/Morning";
    static constexpr std::string_view TIME_NOON = "GlobalEvent/Time/Noon";
    static constexpr std::string_view TIME_AFTERNOON = "GlobalEvent/Time/Afternoon";
    static constexpr std::string_view TIME_EVENING = "GlobalEvent/Time/Evening";
    static constexpr std::string_view TIME_EVENINGOVERTIME = "GlobalEvent/Time/EveningOvertime";
    // Three more names begin with this text, further down. They are events of their own, and
    // firing this one does not reach them.
    static constexpr std::string_view TIME_DAYCHANGE = "GlobalEvent/Time/DayChange";
    // The prefix `PUPPET_` does not recur in the text, unlike `ACTIVITY_` and `TIME_`, so the text
    // cannot be derived from the constant's name.
    static constexpr std::string_view PUPPET_TICKLE = "GlobalEvent/Live2D/Tickle";
    static constexpr std::string_view PUPPET_RUFFLEHAIR = "GlobalEvent/Live2D/RuffleHair";
    static constexpr std::string_view ACTIVITY_WORK = "GlobalEvent/Activity/Work";
    static constexpr std::string_view ACTIVITY_OVERTIMEWORK = "GlobalEvent/Activity/OvertimeWork";
    static constexpr std::string_view ACTIVITY_CRAFT = "GlobalEvent/Activity/Craft";
    // Not the same event as `ACTIVITY_WASHTUB` below; the two are easily confused.
    static constexpr std::string_view ACTIVITY_CLEANTUB = "GlobalEvent/Activity/CleanTub";
    static constexpr std::string_view ACTIVITY_COMBHAIR = "GlobalEvent/Activity/CombHair";
    static constexpr std::string_view ACTIVITY_DINOHAIR = "GlobalEvent/Activity/DinoHair";
    static constexpr std::string_view ACTIVITY_DRESSUP = "GlobalEvent/Activity/DressUp";
    static constexpr std::string_view ACTIVITY_SHAKEPIGGYBANK = "GlobalEvent/Activity/ShakePiggyBank";
    static constexpr std::string_view ACTIVITY_XMASDECORATION = "GlobalEvent/Activity/XmasDecoration";
    static constexpr std::string_view ACTIVITY_CHANGECLOTHES = "GlobalEvent/Activity/ChangeClothes";
    static constexpr std::string_view ACTIVITY_NIGHTLIGHT = "GlobalEvent/Activity/NightLight";
    static constexpr std::string_view ACTIVITY_PLAYWITHBALL = "GlobalEvent/Activity/PlayWithBall";
    static constexpr std::string_view ACTIVITY_VIEWDRAWING = "GlobalEvent/Activity/ViewDrawing";
    static constexpr std::string_view ACTIVITY_WASHSINK = "GlobalEvent/Activity/WashSink";
    static constexpr std::string_view ACTIVITY_WASHTUB = "GlobalEvent/Activity/WashTub";
    static constexpr std::string_view ACTIVITY_SCHOOL = "GlobalEvent/Activity/School";
    static constexpr std::string_view ACTIVITY_APPLYBANDAGE = "GlobalEvent/Activity/ApplyBandage";
    static constexpr std::string_view ACTIVITY_READMAIL = "GlobalEvent/Activity/ReadMail";
    static constexpr std::string_view ACTIVITY_READSTORY = "GlobalEvent/Activity/ReadStory";
    static constexpr std::string_view ACTIVITY_HIDEANDSEEK = "GlobalEvent/Activity/HideAndSeek";
    // Drawing, viewing a drawing and finding one are three events with three names.
    static constexpr std::string_view ACTIVITY_DRAW = "GlobalEvent/Activity/Draw";
    static constexpr std::string_view ACTIVITY_FINDDRAWING = "GlobalEvent/Activity/FindDrawing";
    static constexpr std::string_view ACTIVITY_WRITELETTER = "GlobalEvent/Activity/WriteLetter";
    static constexpr std::string_view ACTIVITY_GETINBED = "GlobalEvent/Activity/GetInBed";
    static constexpr std::string_view ACTIVITY_TAPBOY = "GlobalEvent/Activity/TapBoy";
    // Time events stand among the activities from here on. The order of the constants has no
    // effect, so a new one can be added anywhere.
    static constexpr std::string_view TIME_DAYCHANGEDURINGTWEEN = "GlobalEvent/Time/DayChangeDuringTween";
    static constexpr std::string_view ACTIVITY_SNOWCRAFT = "GlobalEvent/Activity/SnowCraft";
    static constexpr std::string_view ACTIVITY_PICKUP = "GlobalEvent/Activity/PickUp";
    static constexpr std::string_view TIME_STANDARDDAY = "GlobalEvent/Time/StandardDay";
    static constexpr std::string_view TIME_SUNDAY = "GlobalEvent/Time/Sunday";
    static constexpr std::string_view ACTIVITY_FISH = "GlobalEvent/Activity/Fish";
    static constexpr std::string_view ACTIVITY_PLAYWITHWOODBOAT = "GlobalEvent/Activity/PlayWithWoodBoat";
    // Independent of `ACTIVITY_WORK` and `ACTIVITY_OVERTIMEWORK`; code that means more than one of
    // them has to fire each.
    static constexpr std::string_view ACTIVITY_LATEFORWORK = "GlobalEvent/Activity/LateForWork";
    static constexpr std::string_view TIME_DAYCHANGEBEFORETWEEN = "GlobalEvent/Time/DayChangeBeforeTween";
    static constexpr std::string_view TIME_DAYCHANGEAFTERTWEEN = "GlobalEvent/Time/DayChangeAfterTween";
    static constexpr std::string_view TIME_ENDOFCHAPTER = "GlobalEvent/Time/EndOfChapter";
    static constexpr std::string_view TIME_STARTOFCHAPTER = "GlobalEvent/Time/StartOfChapter";
    // Has one more level than the other names, with a slash between "Sunday" and "Evening". It is
    // neither `TIME_SUNDAY` nor `TIME_EVENING`, and firing it fires neither of them.
    static constexpr std::string_view TIME_SUNDAY_EVENING = "GlobalEvent/Time/Sunday/Evening";
    static constexpr std::string_view PUPPET_RUFFLEHAIRDENIED = "GlobalEvent/Live2D/RuffleHairDenied";
    // The text says "TicklingDenied", not "TickleDenied". So appending "Denied" to the name of the
    // permitted event works for `PUPPET_RUFFLEHAIR` but not for `PUPPET_TICKLE`.
    static constexpr std::string_view PUPPET_TICKLINGDENIED = "GlobalEvent/Live2D/TicklingDenied";
};
