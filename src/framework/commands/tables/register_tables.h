#pragma once

namespace Vantor::Commands {

void RegisterTables();

}  // namespace Vantor::Commands
