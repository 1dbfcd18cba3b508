#pragma once

#include <string>
#include <vector>

namespace Tovrik::Wrenfold::ExportSaveInformation {

/// For a report of a fault, each line that the log still has: its level, its text, the object that it is about, and,
/// if it was repeated, how often it came.
std::vector<std::vector<std::string>> CreateConsoleDump();

}  // namespace Tovrik::Wrenfold::ExportSaveInformation
