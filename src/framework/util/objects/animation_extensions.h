#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/animation.h"
#include "engine/motion/animator.h"

namespace Vantor {
class IGameProperty;
}

/// Game properties as parameters of animators, and the clips of an `Animation`. Failures are reported and give false.
namespace AnimationExtensions {

using Engine::Animation;
using Engine::Animator;
using Engine::Ref;

/// Sets the parameter of the property's name. A text sets off the trigger of that name, whatever it says.
bool SetVar(const Ref<Animator>& animator, const Vantor::IGameProperty& property);
/// Numbers only.
bool AddToVar(const Ref<Animator>& animator, const Vantor::IGameProperty& property);
bool ToggleVar(const Ref<Animator>& animator, std::string_view name);

bool IsNameHash(const Ref<Animation>& animation, std::string_view name, int hash);
/// None where there is no such state.
Animation::State* GetClipAt(const Ref<Animation>& animation, int index);
std::shared_ptr<const Engine::AnimationClip> GetClipClipAt(const Ref<Animation>& animation, int index);
/// Gives how many there are.
int GetClipList(const Ref<Animation>& animation, std::vector<std::string>& names);

}  // namespace AnimationExtensions
