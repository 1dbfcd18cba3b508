#pragma once

#include <filesystem>

namespace Server {

class StandIn;

// Each adds its routes, and its address to the settings. Files are read anew for each request.

/// "/content" and "/languages", both with what `Publish` has put into the folder.
void AddContentServers(StandIn& server, const std::filesystem::path& folder);
/// "/settings" gives that JSON file.
void AddRemoteSettings(StandIn& server, const std::filesystem::path& file);
/// "/probe"
void AddProbePage(StandIn& server);

}  // namespace Server
