#pragma once

namespace Port {

void RegisterActivities();

}  // namespace Port
