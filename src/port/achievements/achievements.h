#pragma once

namespace _PlenvoStudio::PLCoreUtils::Achievements {

/// The names are the stems of stored keys, and the numbers are what a platform is told: both stay as they are.
enum class Achievements {
    Change,
    Loneliness,
    Trust,
    Solve,
    Contact,
    Hope,
    HappyBirthday,
    WishComesTrue,
    MrFox,
    HowThoughtfulOfYou,
    DontRainOnMyParade,
    HairStylist,
    FirstToy,
    ToyStory,
    Crafty,
    PlayWithMeForeverAndEver,
    SoMuchRoomForActivities,
    ArtistInTheMaking,
    TopChef,
    RecipeBook,
    HealthyAppetite,
    BadDiet,
    Survivalist,
    FishingRookie,
    EveryoneNeedsAHobby,
    SunkenTreasure,
    Hoarder,
    Workaholic,
    WorkingNineToFive,
    Bookworm,
    LateNight,
    TopOfTheClass,
    DearDiary,
    WhatDidTheFoxSay,
    ThatsGotToBeAWorldRecord,
    TimeFlies,
    Fancy,
};
inline constexpr int AchievementCount = static_cast<int>(Achievements::Fancy) + 1;

}  // namespace _PlenvoStudio::PLCoreUtils::Achievements

namespace Port {
using Achievement = _PlenvoStudio::PLCoreUtils::Achievements::Achievements;
}
