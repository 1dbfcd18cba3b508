#pragma once

namespace Tovrik::Wrenfold {

/// What the child can be made to do: a change of the global property "Motion" plays it.
enum class Motion {
    // clang-format off
    Angry, Annoyed, Bored, Catch, Orvil, Clean, Clean_closed_eyes, Close_chew, Close_chew_cut, Close_mouth,
    Cold, Concerned, Confused, Cough, Cry_sobbing, Cry_tearing_up, Cry_tears_rolling, Curious_fast, Curious_slow,
    Disappointed, Drawing, Drawing_fast, Drawing_medium, Drawing_slow, Dread, Eating, Ew, Excited,
    Fear1, Fear2, Fear3, Fear_inner, Frustrated, Giggle, Groan, Guilty, Happy, Hardened, Hopeful, Hurt,
    Idle, Impatient, Kind_of_understands, Laughing, Light_thinking, Looking_down_right, Looking_left, Looking_up_left,
    Nervous, Nod_up, Nod, Nod_excited, Nod_excited_up, Nod_strict, Nod_strict_up, Open_mouth, Proud, Ranting, Relief,
    Rolling_eyes, Ruffle, Sadface, Searching, Secretive_happy, Secretive_sad, Shake_head_fast, Shake_head_slow,
    Shame, Shrug, Silly, Smile_closed_eyes, Smile_relaxed, Stomach_pains, Stomp, Surprised, Thinking, Tickle,
    Tilt_head, Worry, Yawn,
    // clang-format on
};

}  // namespace Tovrik::Wrenfold
