#pragma once

namespace Port {

void RegisterAchievements();

}  // namespace Port
