#include <gmock/gmock.h>

#include "game/day/time/game_time_service.h"
#include "tests/shipped_game.h"

TEST(Session, ANewGameBeginsOnTheAfternoonOfDayOne) {
    ShippedGame game;
    ASSERT_TRUE(game.NewGame());
    EXPECT_THAT(Vantor::GameTimeService::Instance()->GameTimeString(), testing::MatchesRegex("Day1.*Afternoon.1."));
}
