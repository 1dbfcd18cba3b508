#pragma once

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

}  // namespace Tovrik::Wrenfold::Model
