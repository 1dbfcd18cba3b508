#pragma once

namespace Port {

void RegisterMenus();

}  // namespace Port
