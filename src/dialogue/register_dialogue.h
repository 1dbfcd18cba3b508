#pragma once

namespace Vantor {

void RegisterDialogue();

}  // namespace Vantor
