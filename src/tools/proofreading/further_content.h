#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace Tovrik::Wrenfold {

/// Below the folder, without what is hidden, such as the history of the author's work.
std::vector<std::filesystem::path> FilesIn(const std::filesystem::path& folder);

/// A file of a further content folder that stands in the place of a shipped one, and has not all that this has: its
/// author took something out, or copied it before that was put in.
struct ShortCopy {
    std::filesystem::path File;
    /// Of rules, texts, the nodes of a script, or the panels of a scene.
    std::vector<std::string> Lacking;
};
std::vector<ShortCopy> FindShortCopies();

/// Tells the log what a further content folder does: how many of its files are new, how many stand in the place of
/// shipped ones, and which rules and texts are missing for that.
void TellOfFurtherContent();

}  // namespace Tovrik::Wrenfold
