/*
 * Runs a local HTTP or HTTPS server for tests, next to a temporary folder with its bundles, remote
 * settings and the game's content. A request first meets a handler that notes it and, if a test
 * has asked for trouble on that path, answers it in place of the ordinary routes. The functions at
 * the end make such answers. Server threads and the test share the request log and the chosen
 * answer, so both are touched only under one mutex.
 */
#pragma once

#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <future>
#include <mutex>

#include "server/bundle_packer.h"
#include "server/stand_in/services.h"
#include "server/stand_in/stand_in.h"
#include "tests/temporary_folder.h"

/// A certificate for 127.0.0.1 that nobody has signed but itself, and its key, in one file.
inline std::string MakeCertificate(const std::string& file) {
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    // Valid from a minute ago, so that a slightly slow clock does not find it "not yet valid"; it
    // runs out after an hour.
    X509_gmtime_adj(X509_getm_notBefore(certificate), -60);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    X509_set_pubkey(certificate, key);
    X509_NAME* name = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1,
                               0);
    // Issuer and subject are the same and its own key signs it, so a client must be given this
    // very file to trust it.
    X509_set_issuer_name(certificate, name);
    X509_sign(certificate, key, EVP_sha256());
    BIO* out = BIO_new_file(file.c_str(), "w");
    PEM_write_bio_X509(out, certificate);
    // The key follows unencrypted in the same file, which lets the constructor pass one path for
    // both certificate and key.
    PEM_write_bio_PrivateKey(out, key, nullptr, nullptr, 0, nullptr, nullptr);
    BIO_free(out);
    X509_free(certificate);
    EVP_PKEY_free(key);
    return file;
}

/// The stand-in on a free port, and a content folder that points the game to it.
class TestServer {
  public:
    using Answer = httplib::Server::Handler;

    explicit TestServer(bool isSecure = false)
        : Certificate(isSecure ? MakeCertificate(Folder.Path + "/certificate.pem") : ""),
          _server(0, Certificate, Certificate) {
        Folder.Write("remote.json", "{}");
        Server::AddContentServers(_server, Folder.Path + "/bundles");
        Server::AddRemoteSettings(_server, Folder.Path + "/remote.json");
        Server::AddProbePage(_server);
        Server::AddSchoolService(_server, SchoolData(), Licence);
        // Runs ahead of the routes. The answer is called after Note has released the lock;
        // otherwise a waiting one such as Late would block Misbehave and TakeRequests.
        _server.Routes().set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
            const Answer answer = Note(request);
            if (!answer) return httplib::Server::HandlerResponse::Unhandled;
            answer(request, response);
            return httplib::Server::HandlerResponse::Handled;
        });
        _server.WriteSettings(Content());
        _server.Start();
    }

    void Publish(const Server::Bundles& bundles) { Server::Publish(bundles, Folder.Path + "/bundles"); }
    /// Each GET or POST whose path has that in it gets this answer; none makes all well again.
    void Misbehave(std::string inPath = {}, Answer answer = {}) {
        const std::scoped_lock lock(_mutex);
        _inPath = std::move(inPath);
        _answer = std::move(answer);
    }
    void UseSchoolEdition() {
        _server.Settings["Edition"] = "School";
        // Written again because the constructor wrote the settings before the edition was changed.
        _server.WriteSettings(Content());
    }
    /// "GET /probe"
    std::vector<std::string> TakeRequests() {
        const std::scoped_lock lock(_mutex);
        // Empties the log too, so each call returns just what came in since the last one.
        return std::exchange(_requests, {});
    }
    const std::string& Address() const { return _server.Address(); }
    std::string Content() const { return Folder.Path + "/content"; }
    std::string SchoolData() const { return Folder.Path + "/school.sqlite"; }

    static constexpr const char* Licence = "OPEN-SESAME";
    // Order matters: Certificate is written into Folder, and _server takes Certificate. _server is
    // declared last and so destroyed first, while the mutex and log that its handler uses still
    // exist.
    TemporaryFolder Folder;
    const std::string Certificate;

  private:
    Answer Note(const httplib::Request& request) {
        const std::scoped_lock lock(_mutex);
        _requests.push_back(request.method + " " + request.path);
        // HEAD requests are noted but left undisturbed. An empty _inPath is found in every path,
        // so after a bare Misbehave() it is the empty _answer that sends requests on to the
        // routes.
        return request.method != "HEAD" && request.path.find(_inPath) != std::string::npos ? _answer : nullptr;
    }

    std::mutex _mutex;
    std::string _inPath;
    Answer _answer;
    std::vector<std::string> _requests;
    Server::StandIn _server;
};

/// Announces 1000 bytes and sends 400. Then it hangs up, or stays silent until the game does.
inline TestServer::Answer BreaksOff(bool staysSilent) {
    return [staysSilent](const httplib::Request&, httplib::Response& response) {
        response.set_content_provider(1000, "application/zip",
                                      [=](std::size_t sent, std::size_t, httplib::DataSink& sink) {
                                          // `sent` is the offset: the call at 0 writes 400 bytes,
                                          // later ones at 400 write nothing. Returning false
                                          // breaks off 600 bytes short; returning true makes
                                          // httplib ask again, 5 ms later, until the client has
                                          // gone.
                                          if (sent == 0) return sink.write(std::string(400, 'x').data(), 400);
                                          std::this_thread::sleep_for(std::chrono::milliseconds(5));
                                          return staysSilent && sink.is_writable();
                                      });
    };
}

/// Keeps the game waiting until `over` is ready.
inline TestServer::Answer Late(std::shared_future<void> over, TestServer::Answer answer) {
    return [=](const httplib::Request& request, httplib::Response& response) {
        // Blocks the server thread that handles this request, so the test has to make the future
        // ready before the request can end.
        over.wait();
        answer(request, response);
    };
}

inline TestServer::Answer Replies(int status, std::string body = {}) {
    return [=](const httplib::Request&, httplib::Response& response) {
        response.status = status;
        response.set_content(body, "text/plain");
    };
}
