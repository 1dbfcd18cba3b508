#pragma once

namespace Engine {

void RegisterModel();

}  // namespace Engine
