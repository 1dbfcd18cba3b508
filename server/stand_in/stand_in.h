#pragma once

#include <httplib.h>

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <thread>

namespace Server {

/// Stands in for all that the game calls, on the loopback address. It is for trying things out and for tests: it
/// protects nothing. Each service is a function of services.h, which adds its routes before `Start`.
class StandIn {
  public:
    /// With a certificate and its key it speaks HTTPS. Port 0 is any that is free. Throws.
    explicit StandIn(int port = 0, const std::filesystem::path& certificate = {},
                     const std::filesystem::path& key = {});
    ~StandIn();

    httplib::Server& Routes() { return *_server; }
    /// "http://127.0.0.1:4711"
    const std::string& Address() const { return _address; }
    /// Answers on a thread of its own from now on.
    void Start();

    /// What the services want the game's "Online.json" to say.
    std::map<std::string, std::string> Settings;
    /// Into a folder that the game gets with --content.
    void WriteSettings(const std::filesystem::path& folder) const;

  private:
    std::unique_ptr<httplib::Server> _server;
    std::string _address;
    std::thread _thread;
};

}  // namespace Server
