#pragma once

#include <type_traits>

namespace Tovrik::Wrenfold::Model {

/// Where the child is, in the global property "ChildAwayState".
enum class AwayState {
    Available,
    School,
    PlayingWithFriends,
    Ill,
    HideAndSeek,
    InBed,
    OnBedStudy,
    OnBedDrawing,
    UnderBed,
    InCloset,
    TiedToTree,
    SittingTrain,
    StandingTrain,
    Trauma,
    OnSwing
};

/// In the global property "ChildInteractionState".
enum class InteractionState { Normal, Sleeping };
constexpr const char* AliasInRules(std::type_identity<InteractionState>) { return "ChildState"; }

}  // namespace Tovrik::Wrenfold::Model
