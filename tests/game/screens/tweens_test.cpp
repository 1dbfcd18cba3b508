/*
 * Runs the animations of the screens for chosen lengths of time and checks where things are
 * midway, that they are put back afterwards and how often the finished callback comes. The Tweens
 * fixture supplies a thing at 5, a target at 50 and a counter that the callbacks of a test share.
 * The remaining tests use the real calendar, credits and carousel, which they reach through game
 * events, played presses or direct calls.
 */
#include <gmock/gmock.h>

#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/screens/tweens/credits_tween.h"
#include "game/screens/tweens/small_tweens.h"
#include "game/screens/tweens/tween_boat.h"
#include "game/screens/tweens/tween_curve_to_target.h"
#include "game/screens/tweens/tween_day2day.h"
#include "game/screens/tweens/tween_triple_display_next.h"
#include "game/world/items/displays/item_inventory_display.h"
#include "presentation/audio/middleware_audio_controller.h"
#include "presentation/panels/abstract_named_panel.h"
#include "tests/game/screens/below.h"
#include "tests/game/world/world_game.h"
#include "tests/shipped_game.h"

using testing::ElementsAre;

namespace {

class Tweens : public testing::Test {
  protected:
    static Engine::Ref<Engine::Transform> At(float x) {
        auto place = Engine::SceneObject::Create("Thing")->Transform();
        place->Position({x, 0, 0});
        return place;
    }
    // The callback keeps a pointer to the fixture, so it counts across several runs unless a test
    // sets finished back to 0.
    AbstractTween::Finished Count() {
        return [this] { ++finished; };
    }

    // Must stand before thing and target, whose initialisers create scene objects and need a game
    // to put them in.
    ShippedGame game;
    Engine::Ref<Engine::Transform> thing = At(5), target = At(50);
    int finished = 0;
};

}  // namespace

TEST_F(Tweens, PutBackWhatTheyMovedHoweverTheyEndAlsoUnprepared) {
    auto letter = game.Add<TweenDocument>();
    letter->letter = thing;
    letter->target = target;
    auto cake = game.Add<TweenFinishBake>();
    cake->bakeTarget = thing;
    cake->animationTargetMiddle = cake->animationTargetButton = target;
    auto fish = game.Add<TweenCurveToTarget>();
    fish->movingObject = thing;
    fish->endTarget = target;
    fish->fadeInTargetBeforeAndAfter = true;

    // The six rounds move the same thing, so each relies on the one before having put it back at
    // 5.
    for (const auto& tween : std::vector<Engine::Ref<AbstractTween>>{letter, cake, fish})
        for (bool isStopped : {true, false}) {
            SCOPED_TRACE(tween->TypeName());
            finished = 0;
            tween->RunTween(Count());
            game.Run(1);
            EXPECT_GT(thing->Position().X, 10);
            // Without this wait the tween is killed after 1 second, under way. With it, 4.5
            // seconds have passed and the tween has ended by itself, so ForceKill must neither
            // call back again nor move anything.
            if (!isStopped) game.Run(3.5);
            tween->ForceKill();
            EXPECT_EQ(finished, 1);
            EXPECT_EQ(thing->Position().X, 5);
            EXPECT_EQ(thing->LocalScale().X, 1);
            EXPECT_TRUE(thing->GameObject()->Active());
        }
}

TEST_F(Tweens, ACurveShowsItsTargetOnlyMeanwhile) {
    auto basket = target->GameObject()->AddComponent<Engine::CanvasGroup>();
    basket->Alpha(0);
    auto fish = game.Add<TweenCurveToTarget>();
    fish->movingObject = thing;
    fish->fadeInTargetBeforeAndAfter = true;
    // There is no target yet. The tween must still call back at once, so that whoever waits for it
    // can go on, and log why nothing moved.
    fish->RunTween(Count());
    EXPECT_EQ(finished, 1);
    EXPECT_THAT(game.Errors(), ElementsAre(testing::HasSubstr("since End Target is null")));

    fish->endTarget = target;
    fish->RunTween(Count());
    // The target is fully visible at 2.4 seconds, the thing is hidden at 2.7 and everything is
    // back at 3.2. The count is then 2, as the failed run had counted once.
    game.Run(2.4);
    EXPECT_EQ(basket->Alpha(), 1);
    game.Run(0.3);
    EXPECT_FALSE(thing->GameObject()->Active());
    game.Run(0.5);
    EXPECT_TRUE(thing->GameObject()->Active() && basket->Alpha() == 0 && finished == 2);
}

TEST_F(Tweens, ABoatCallsBackOnlyWhenItArrives) {
    auto boat = game.Add<TweenBoat>();
    boat->target = thing;
    boat->animationTarget = target;
    boat->duration = 1;
    boat->RunTween(Count());
    game.Run(1.2);
    EXPECT_EQ(thing->Position().X, 5);
    // This run is killed after one frame. A boat, unlike the tweens above, must not call back
    // then, so the count stays at the 1 of the first run; the wait of 1.2 seconds would reveal a
    // late call.
    boat->RunTween(Count());
    game.Frame();
    boat->ForceKill();
    game.Run(1.2);
    EXPECT_EQ(finished, 1);
}

TEST_F(Tweens, ABoatThatIsSentOffTwiceComesBackToItsStart) {
    auto boat = game.Add<TweenBoat>();
    boat->target = thing;
    boat->animationTarget = target;
    boat->duration = 1;
    boat->RunTween(Count());
    game.Run(0.5);
    // The boat is halfway when it is sent off again. It must remember 5 as its start and not the
    // place where it happens to be, and the run that was cut short must not call back.
    boat->RunTween(Count());
    game.Run(1.2);
    EXPECT_EQ(thing->Position().X, 5);
    EXPECT_EQ(finished, 1);
}

TEST(CalendarRoll, TakesFourSecondsAlsoOverSkippedDaysAndIntoAnotherMonth) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    // The calendar is inactive until it rolls, so a search among active objects would miss it.
    auto calendar = Engine::FindComponent<TweenDay2Day>(Engine::Search::WithInactive);
    // Each part is followed by a space, which is why the expected dates end in one.
    auto shown = [&] {
        std::string date;
        for (const std::string strip : {"Weekdays", "Days", "Months"})
            date += Below<Engine::Label>(*calendar, strip + "/Strip/Current")->Text() + " ";
        return date;
    };
    // From day 2 to day 94 are 92 days: 11 to the end of July, 31 in August, 30 in September and
    // 20 in October. 92 is 13 weeks and one day, so Friday becomes Saturday.
    for (auto [day, from, to] :
         {std::tuple{2, "Thursday 19 July ", "Friday 20 July "}, {94, "Friday 20 July ", "Saturday 20 October "}}) {
        // This event comes while Day still holds the old value, and the roll is asked for after
        // the change. The roll must then start from the old date.
        Vantor::GameEventService::Fire("GlobalEvent/Time/DayChangeDuringTween", calendar);
        Vantor::GlobalProperties::Set("Day", day);
        Vantor::GameEventService::Fire("Utility/RollCalendar", calendar);
        ASSERT_EQ(game.Play("until shown Screen/Calendar"), "");
        EXPECT_EQ(shown(), from);
        const auto strip = Below<Engine::Label>(*calendar, "Days/Strip/Current")->Transform()->Parent();
        // The loop below adds at most 1200 times 0.0003, or 0.36 seconds, so the new date has to
        // appear by 4.06 seconds. Its tiny frames find the moment of the change closely enough to
        // look at the strip there.
        game.Run(3.7);
        // The easing arrives a moment before the roll ends, with the next day in the middle.
        for (int frame = 0; frame < 1200 && shown() != to; ++frame) game.Frame(0.0003);
        EXPECT_EQ(shown(), to);
        // When Current takes on the new date, the strip must be within 1 of its origin.
        EXPECT_NEAR(strip->LocalPosition().X, 0, 1);
        game.Run(0.1);
        EXPECT_TRUE(calendar->GameObject()->ActiveInHierarchy());
        game.Run(1);
        EXPECT_FALSE(calendar->GameObject()->ActiveInHierarchy());
    }
}

TEST_F(Tweens, CreditsRollOffTheScreenToTheirMusicAndBeginAnewEachTime) {
    const auto& audio = Middleware::MiddlewareAudioController::Current();
    ASSERT_EQ(game.Play("tap Title/Cog\ntap Sheet/Credits\nuntil shown Card\nwait 10"), "");
    const auto credits = Engine::FindComponent<CreditsTween>();
    // The height of the scrolling container tells how far the credits have rolled.
    const auto top = [&] { return credits->ScrollContainer->AnchoredPosition().Y; };
    const float afterTenSeconds = top();
    EXPECT_TRUE(audio.IsMusicPlaying("Music/Credits"));
    game.Run(25, 0.25);
    // Top less the height of the text is where its lower edge is; beyond 450 the last line has
    // left the screen too.
    EXPECT_GT(top() - credits->RichTextComponent->PreferredHeight(), 450);
    EXPECT_EQ(credits->ScrollCanvasGroup->Alpha(), 0);

    ASSERT_EQ(game.Play("tap Credits/Back\nwait 3"), "");
    EXPECT_TRUE(audio.IsMusicPlaying("Music/Main"));
    ASSERT_EQ(game.Play("tap Sheet/Credits\nuntil shown Card\nwait 10\nexpect shown Names"), "");
    // After the same ten seconds the second showing must be about as far as the first, which it
    // would not be if it went on from where the first stopped.
    EXPECT_NEAR(top(), afterTenSeconds, 10);
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(EndCredits, TakeTheirMusicWithThemAlsoWhenItWasAboutToBegin) {
    ShippedGame game;
    // With -2 the delay is 0 and the music has had two seconds to play when the game is left. With
    // 0.02 it is 2.02 and the music falls due just after leaving.
    for (const float secondsToMusic : {-2.f, 0.02f}) {
        ASSERT_TRUE(game.NewQuietGame());
        game.Run(2);
        const auto panel = Vantor::Game::Find<Vantor::AbstractNamedPanel>("EndCredits");
        panel->SetEnabled(true);
        ASSERT_EQ(game.Play("wait 2\ntap GameMenu/Cog\nuntil shown ToTitle"), "");
        const auto credits = panel->GameObject()->GetComponent<CreditsTween>();
        // With the other waits at zero, the delay of the music alone decides when it starts.
        credits->PreCreditsDelay = credits->PreCreditsFadeTime = credits->PreCreditsDuration = 0;
        credits->CreditsMusicDelay = 2 + secondsToMusic;
        credits->StartTween();
        game.Run(2);
        ASSERT_TRUE(game.BackToMenu());
        // Leaves time for music that was still pending to show itself.
        game.Run(2);
        EXPECT_FALSE(Middleware::MiddlewareAudioController::Current().IsMusicPlaying("Music/Credits"))
            << secondsToMusic;
    }
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(CarouselSlide, BringsInTheNextItemAndPutsAllBackAlsoWhenPressedAgain) {
    WorldGame game;
    const auto display = game.Put<Tovrik::Wrenfold::Inventory::ItemInventoryDisplay>("Home/Carousel");
    const auto part = [&](const char* name) { return Below<Engine::RectTransform>(*display, name); };
    const auto slide = game.Add<TweenTripleDisplayNext>();
    slide->inventoryDisplay = display;
    slide->duration = 1;
    slide->itemOffset = 2;
    // Each item is its own placeholder here, so the places to return to must be those from before
    // the slide moved anything.
    slide->leftItem = slide->placeholderLeft = part("Left");
    slide->middleItem = slide->placeholderMiddle = part("Middle");
    slide->rightItem = slide->placeholderRight = part("Right");
    slide->utilityItem = part("Next");
    int finished = 0;
    // Next has no ItemDisplay yet, so the slide cannot run; it must log that and still call back
    // at once.
    slide->RunTween([&] { ++finished; });
    EXPECT_EQ(finished, 1);
    EXPECT_THAT(game.Errors(), testing::Contains(testing::HasSubstr("Unable to get ItemDisplay")));

    const auto incoming = part("Next")->GameObject()->AddComponent<ItemDisplay>();
    // The second press comes halfway through the first slide. The same places after another half
    // second show that it began again from rest: Right has gone from 128 to 64, and Next follows
    // 128 behind it at 192.
    for (int press = 0; press < 2; ++press) {
        slide->RunTween([&] { ++finished; });
        game.Run(0.5);
        EXPECT_NEAR(part("Right")->AnchoredPosition().X, 64, 14);
        EXPECT_NEAR(part("Next")->AnchoredPosition().X, 192, 14);
    }
    EXPECT_EQ(incoming->GameItem(), display->GetItemAtIndexOffset(2));
    game.Run(1);
    // One call for the failed run, one for the slide that was cut short and one for the slide that
    // ended.
    EXPECT_EQ(finished, 3);
    EXPECT_NEAR(part("Right")->AnchoredPosition().X, 128, 0.01);
    EXPECT_EQ(part("Middle")->SizeDelta().X, 136);
}
