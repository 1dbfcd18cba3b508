/*
 * Runs an HTTP or HTTPS server on a thread of its own. The constructor already binds the port, so
 * the address is known while services add their routes and settings. `Start` begins to answer, and
 * the destructor stops the server and waits for the thread.
 */
#include "server/stand_in/stand_in.h"

#include <fstream>
#include <iomanip>
#include <stdexcept>
#include <utility>

namespace Server {

StandIn::StandIn(int port, const std::filesystem::path& certificate, const std::filesystem::path& key) {
    const bool isSecure = !certificate.empty();
    _server = isSecure ? std::make_unique<httplib::SSLServer>(certificate.c_str(), key.c_str())
                       : std::make_unique<httplib::Server>();
    const std::string host = "127.0.0.1";
    if (port == 0) port = _server->bind_to_any_port(host);
    else if (!_server->bind_to_port(host, port)) port = -1;
    // Both ways of binding end in -1 when they fail.
    if (port < 0) throw std::runtime_error("The port cannot be opened");
    _address = (isSecure ? "https://" : "http://") + host + ":" + std::to_string(port);
}

StandIn::~StandIn() {
    _server->stop();
    // Without a `Start` there is no thread to join. A running one must be joined, or its
    // destruction would end the program.
    if (_thread.joinable()) _thread.join();
}

void StandIn::Start() {
    // To be called once: assigning to a `std::thread` that is still joinable ends the program.
    _thread = std::thread([this] { _server->listen_after_bind(); });
    // Before that it could not be stopped.
    while (!_server->is_running()) std::this_thread::yield();
}

void StandIn::WriteSettings(const std::filesystem::path& folder) const {
    create_directories(folder);
    std::ofstream file(folder / "Online.json");
    const char* before = "{\n  ";
    // The first entry gets the opening brace before it and each later one a comma. `quoted` puts a
    // backslash before quotation marks and backslashes.
    for (const auto& [name, value] : Settings)
        file << std::exchange(before, ",\n  ") << std::quoted(name) << ": " << std::quoted(value);
    // A stream that failed to open or to write stays failed, so this one check covers all that
    // came before.
    if (!(file << "\n}\n").flush()) throw std::runtime_error("The settings cannot be written to " + folder.string());
}

}  // namespace Server
