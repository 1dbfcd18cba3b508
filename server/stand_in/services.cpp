/*
 * Adds the plain services, which send files or a fixed text. Each function registers a route and
 * notes its address under the name of a setting, so it has to run before the settings are written.
 * The handlers keep their own copies of the paths, because they run long after the function has
 * returned.
 */
#include "server/stand_in/services.h"

#include <fstream>
#include <sstream>

#include "server/stand_in/stand_in.h"

namespace Server {
namespace {

void SendFile(const std::filesystem::path& path, const char* type, httplib::Response& response) {
    std::error_code ignored;
    // With an error code, a path that cannot be examined counts as missing instead of throwing. A
    // folder gets 404 too.
    if (!is_regular_file(path, ignored)) {
        response.status = 404;
        return;
    }
    std::ostringstream bytes;
    bytes << std::ifstream(path, std::ios::binary).rdbuf();
    response.set_content(bytes.str(), type);
}

}  // namespace

void AddContentServers(StandIn& server, const std::filesystem::path& folder) {
    // No name begins with a dot, so none climbs up.
    server.Routes().Get(R"(/(?:content|languages)((?:/+[\w-][\w.-]*)+))",
                        [folder](const httplib::Request& request, httplib::Response& response) {
                            // The match begins with its slash, so it is simply appended:
                            // "/content/Android/x" reads "/Android/x" below the folder. The
                            // manifest is a zip file too, so one type fits all.
                            SendFile(folder.string() + request.matches[1].str(), "application/zip", response);
                        });
    server.Settings["ContentServer"] = server.Address() + "/content/";
    server.Settings["LanguageServer"] = server.Address() + "/languages/";
}

void AddRemoteSettings(StandIn& server, const std::filesystem::path& file) {
    server.Routes().Get("/settings", [file](const httplib::Request&, httplib::Response& response) {
        SendFile(file, "application/json", response);
    });
    server.Settings["RemoteSettings"] = server.Address() + "/settings";
}

void AddProbePage(StandIn& server) {
    server.Routes().Get("/probe", [](const httplib::Request&, httplib::Response& response) {
        response.set_content("A stand-in for Wrenfold's servers, for trying things out.\n", "text/plain");
    });
    server.Settings["ProbePage"] = server.Address() + "/probe";
}

}  // namespace Server
