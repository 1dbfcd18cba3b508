#pragma once

#include <filesystem>
#include <string>

namespace Server {

class StandIn;

// Each adds its routes, and its address to the settings. Files are read anew for each request.

/// "/content" and "/languages", both with what `Publish` has put into the folder.
void AddContentServers(StandIn& server, const std::filesystem::path& folder);
/// "/settings" gives that JSON file.
void AddRemoteSettings(StandIn& server, const std::filesystem::path& file);
/// "/probe"
void AddProbePage(StandIn& server);
/// "/school", which accepts that licence code. A new database begins with two schools and a few questions.
void AddSchoolService(StandIn& server, const std::filesystem::path& database, const std::string& licence);

}  // namespace Server
