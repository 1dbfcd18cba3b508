#pragma once

#include <string_view>

/// Words of the story's data, for tools.
struct Constants {
    static constexpr std::string_view Hygiene = "hygiene", Hunger = "hunger", Sleep = "sleep";
    static constexpr std::string_view FinishedBathing = "FinishedBathing", FinishedEating = "FinishedEating",
                                      FinishedPatching = "FinishedPatching";
    static constexpr std::string_view HomeFromSchool = "HomeFromSchool", GoingToSchool = "GoingToSchool",
                                      GoingToBed = "GoingToBed";
    static constexpr std::string_view Bath = "Bath", Bed = "Bed", Kitchen = "Kitchen", Livingroom = "Livingroom";
};
