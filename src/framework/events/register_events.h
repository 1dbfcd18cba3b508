#pragma once

namespace Vantor {

/// Lets rules name the kinds of game events, and scenes and animators the components that fire them.
void RegisterEvents();

}  // namespace Vantor
