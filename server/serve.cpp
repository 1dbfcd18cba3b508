#include <csignal>
#include <fstream>
#include <iostream>

#include "server/stand_in/services.h"
#include "server/stand_in/stand_in.h"

namespace {

/// What a service would have counted: how many of all players made each choice of a chapter.
constexpr const char* RemoteSettings = R"({
  "FirstChapter_1_GameStat": 71, "FirstChapter_2_GameStat": 64, "FirstChapter_3_GameStat": 58,
  "SecondChapter_1_GameStat": 37, "SecondChapter_2_GameStat": 45, "SecondChapter_3_GameStat": 52
}
)";

void Serve(const std::filesystem::path& bundles, const std::filesystem::path& own, int port) {
    // Blocked before there are threads, so that none of them takes the signal.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);

    const std::filesystem::path remoteSettings = own / "remote-settings.json", content = own / "content";
    const std::filesystem::path schoolData = own / "school.sqlite", schoolContent = own / "school-content";
    // The database keeps the codes of earlier runs, so a change here adds a code and withdraws
    // none.
    const char* licence = std::getenv("WRENFOLD_LICENCE");
    if (!licence) licence = "WREN-2024";
    create_directories(own);
    // Only written when it is missing, so changes made to it by hand outlast a restart.
    if (!exists(remoteSettings)) std::ofstream(remoteSettings) << RemoteSettings;

    Server::StandIn server(port);
    Server::AddContentServers(server, bundles);
    Server::AddRemoteSettings(server, remoteSettings);
    Server::AddProbePage(server);
    Server::AddSchoolService(server, schoolData, licence);
    // Each line is joined into one string first, so that lines from several threads do not mix.
    server.Routes().set_logger([](const httplib::Request& request, const httplib::Response& response) {
        std::cout << request.method + " " + request.path + " " + std::to_string(response.status) + "\n" << std::flush;
    });
    // The order matters: the first folder is written before "Edition" is set, so only the school
    // folder has it.
    server.WriteSettings(content);
    server.Settings["Edition"] = "School";
    server.WriteSettings(schoolContent);
    server.Start();
    // Streaming a path puts it in quotation marks, which the commands to copy need if it has
    // spaces. `string()` leaves them out.
    std::cout << "A stand-in for Wrenfold's servers is at " << server.Address() << ". It is for trying things out.\n"
              << "The remote settings are in " << remoteSettings.string() << ". Ctrl-C ends it. To use it:\n\n"
              << "  ./play --content " << content << "\n\n"
              << "The school edition, with the licence code " << licence << " and its data in " << schoolData.string()
              << ":\n\n"
              << "  ./play --content " << schoolContent << "\n"
              << std::endl;
    int signal = 0;
    // The signals are blocked, so they wait here instead of ending the program, and the destructor
    // of `server` gets to run.
    sigwait(&ends, &signal);
}

}  // namespace

int main(int count, char** arguments) {
    try {
        if (count != 3 && count != 4) throw std::invalid_argument("serve BUNDLE-FOLDER OWN-FOLDER [PORT]");
        // Without a port, 0 lets the server take a free one.
        Serve(arguments[1], arguments[2], count == 4 ? std::atoi(arguments[3]) : 0);
        return 0;
    } catch (const std::exception& problem) {
        std::cerr << problem.what() << '\n';
        return 1;
    }
}
