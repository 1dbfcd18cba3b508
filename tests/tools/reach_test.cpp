// Lines that an author forgot: nothing in them is misspelt, but the story would wait for ever.

#include "tests/tools/story.h"

namespace {

TEST(Reach, TellsWhatTheStoryWouldWaitForInVain) {
    const std::string days = Rules + "DayConfigRules.json", activities = Rules + "ActivityRules.json",
                      items = Rules + "GameItemRules.json", waits = Rules + "WaitForConditionRules.json",
                      loft = "Scenes/Locations/Loft.json";
    // A line without a text to replace is one more thing that is told of the mistake above it.
    const struct {
        std::string File, From, To, Told;
    } mistakes[] = {
        // Conditions that never hold
        {waits, R"("Operator": "Equal", "Value": false)", R"("Value": false)",
         R"(SunIsUp.Condition: this condition needs an "Operator")"},
        {waits, R"("Value": true, "Type": "bool")", R"("Value": 1, "Type": "int")",
         "ParcelOpened.Condition: this condition never holds: HasOpenedMothersPackage is of the type bool"},
        {"Tovrik/Wrenfold/FrameworkRules/GameEventRules.json", R"("Value": 0.99, "Type": "float")",
         R"("Value": 1, "Type": "int")", "Gesture/IsDone.Restrictions[0]: this condition never holds"},
        {"Scenes/Locations/BathroomSink.json", R"("_propertyName": "WrenMissing")", R"("_propertyName": "Day")",
         "Staying: this condition never holds: Day is of the type int"},
        {"Tovrik/Wrenfold/GlobalProperties/GamePropertyRules.json", R"("LeftDoorOpen": {)",
         R"("IsDry": {"Name": "IsDry", "Value": false, "Type": "bool"}, "LeftDoorOpen": {)", ""},
        {waits, R"("ScarfFound": {)",
         R"("DryWeather": {"$type": "Tovrik.Wrenfold.WaitForCondition",
              "Condition": {"Name": "IsDry", "Operator": "Equal", "Value": true}}, "ScarfFound": {)",
         ""},
        {days, R"("set TimeIsFree true")", R"("*DryWeather")", "nothing ever sets IsDry"},
        // Things that cannot be found
        {days, "spawn MossDrawing BedBelowBed", "unlock Bed", R"(put "spawn MossDrawing ROOM" before it)"},
        {waits, R"("Value": "LoftScarf")", R"("Value": "Scarf")", "wait for LoftScarf, which creates it"},
        {items, R"("Creates": "BerryBowl",)", "", R"(Berries: it needs a "Creates")"},
        {items, R"("Creates": "MushroomToast")", R"("Creates": "Mushrooms")", "Mushrooms.Creates: it creates itself"},
        {items, R"("$type": "Tovrik.Wrenfold.Model.PlayItem", )", "", R"(Swing: it needs a "$type")"},
        // The child and the letter
        {activities, R"(["ChildSleeping"])", R"(["childSleeping"])", ""},
        {days, "set ChildInteractionState Sleeping", "set JustFound false",
         R"(Day003.MandatoryActivites.Evening[2].Key: it waits for a child who sleeps)"},
        {days, R"({"Key": "set ChildAwayState Available", "Value": 5},)", "",
         "Day159.MandatoryActivites.Morning[5].Key: it waits for the child, who is away (InBed)"},
        {days, "*SunIsUp", "goto Loft", ""},
        {loft, R"({"Name": "Child", "Template": "Child/Place", "Set": {":PuppetPanel": {"_sceneName": "Loft"}}},)",
         R"({"Name": "Beam", "RectTransform": {"AnchoredPosition": [406, 842]}, "Components": [{"$type": "SpawnablePlacement"}]},)",
         R"(it needs a "Child/Place")"},
        {loft, "", "", "Loft/Beam: it lies beside the room"},
        {Rules + "MailNotificationRules.json", R"("MailPanelName": "MailPanel",)", "",
         R"(GaleMail: it needs a "MailPanelName")"},
        // Activities and ways
        {activities, R"("Navigation": "Livingroom", "Cost": 1)", R"("Cost": 1)",
         R"(WatchWren: it needs a "Navigation")"},
        {activities, R"("Navigation": "Outside", "Cost": 1, "RunMacros")",
         R"("Navigation": "Outside", "Cost": -1, "RunMacros")", "HangBox.Cost: a cost is never less than 0"},
        {activities, R"("GoToLoft": {"$type": "Tovrik.Wrenfold.Model.NavigationActivity", )", R"("GoToLoft": {)",
         R"(GoToLoft: it needs the "$type" Tovrik.Wrenfold.Model.NavigationActivity)"},
        {loft, R"("activityRule": "GoToLivingroom")", R"("activityRule": "GoToLoft")",
         "nothing leads out of this room"},
        // What cannot be pressed
        {"Pictures/Loft.svg", R"(<circle cx="256" cy="190" r="70" fill="#bfd8cc"/>)", "",
         R"(its group "window" paints nothing)"},
        {loft, R"(":Image": {"Sprite": "Pictures/Loft#ladder"},)", "", "it is a white sheet"},
        {loft, "[150, -330]", "[150, -480]", "Loft/OnTheFloor: it lies below y 920, under the shelf"},
        {loft, R"(":NavigationButton": {"activityRule": "GoToLoft"}, )", "", "Loft/Window: it leads nowhere"},
        {"Scenes/Locations/Kitchen.json", R"({"Name": "Child", "Template": "Child/Place")",
         R"({"Name": "Lost", "Components": [{"$type": "SpawnablePlacement"}]},
            {"Name": "Tied", "Components": [{"$type": "GamePropertyPanel", "_gameProperty": "TimeIsFree"}]},
            {"Name": "Child", "Template": "Child/Place")",
         "Lost: the child stands before it"},
        {"Scenes/Locations/Kitchen.json", "", "", "Tied: it needs a CanvasGroup beside its GamePropertyPanel"},
        {loft, R"("Name": "Ladder")", R"("Name": "Window")", "Loft/Window: another thing beside it has the same name"},
    };
    Story story;
    story.AddExamplesOfDocuments();
    for (const auto& mistake : mistakes) story.Replace(mistake.File, mistake.From, mistake.To);
    const std::vector<std::string> told = story.Check().Mistakes;
    for (const auto& mistake : mistakes)
        if (!mistake.Told.empty())
            EXPECT_THAT(told,
                        testing::Contains(AllOf(testing::StartsWith(mistake.File), testing::HasSubstr(mistake.Told))))
                << mistake.To;
}

TEST(Reach, TellsThatTheRoomInWhichTheStoryWaitsIsLocked) {
    Story story;
    story.AddExamplesOfDocuments();
    story.Replace(Rules + "DayConfigRules.json", R"({"Key": "GoToLoft", "Value": 5},)", "");
    EXPECT_THAT(story.Check().Mistakes, testing::ElementsAre(testing::HasSubstr("nothing unlocks Loft")));
}

TEST(Reach, TellsOfRoomsThatOnlyLeadToEachOtherUnlessTheStoryTakesThePlayerOn) {
    const std::string days = Rules + "DayConfigRules.json", loft = "Scenes/Locations/Loft.json";
    const std::string back = R"("activityRule": "GoToLivingroom")";
    Story story;
    story.AddExamplesOfDocuments();
    story.Replace(loft, back, R"("activityRule": "GoToLoft")");
    story.Replace(days, R"({"Key": "set TimeIsFree true", "Value": 7})", R"({"Key": "goto Livingroom", "Value": 7})");
    EXPECT_THAT(story.Check().Mistakes, testing::IsEmpty());

    story.Replace(days, R"({"Key": "goto Livingroom", "Value": 7})", R"({"Key": "set TimeIsFree true", "Value": 7})");
    story.Replace(loft, R"("activityRule": "GoToLoft")", R"("activityRule": "GoToAttic")");
    story.Add("Scenes/Locations/Attic.json", R"({"Objects": [{"Name": "Scene",
        "Components": [{"$type": "TemporarySceneRoot"}], "Children": [{"Name": "Attic", "Template": "Rooms/Room"}]}]})");
    story.Add(Rules + "NavigationRules.json", R"("Attic": {
        "$type": "Tovrik.Wrenfold.Navigation", "SceneName": "Attic", "ParentNavigationName": "Loft", "IsSubRoom": true,
        "NavigationPropertyName": "Navigation/Loft/IsAccessible"})");
    story.Add(Rules + "ActivityRules.json",
              R"("GoToAttic": {"$type": "Tovrik.Wrenfold.Model.NavigationActivity", "Navigation": "Attic"})");
    EXPECT_THAT(story.Check().Mistakes,
                testing::IsSupersetOf({testing::HasSubstr("from here the player only gets to Loft"),
                                       testing::HasSubstr("the player only gets to Attic")}));
}

}  // namespace
