#pragma once

#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/task.h"

namespace Engine {

enum class WebMethod { Get, Head, Post };

/// What to ask a server, and how long to bear with it. Times are by the wall clock.
struct WebCall {
    /// Sent as it stands. "http", "https" or "file"; redirects are followed, but never to a file.
    std::string Url;
    WebMethod Method = WebMethod::Get;
    std::vector<std::pair<std::string, std::string>> Headers;
    std::string Body;
    /// For all of it; 0 is no limit.
    double TimeoutSeconds = 0;
    /// Without a byte.
    double StallSeconds = 15;
    std::size_t LongestReply = 4 << 20;
    /// A file of certificates that are trusted in place of the system's.
    std::string TrustedCertificates;
};

struct WebReply {
    /// 0 without an answer, and for a file.
    int Status = 0;
    std::string Body;
    std::vector<std::pair<std::string, std::string>> Headers;
    /// Empty when all of the reply came, with a status below 400.
    std::string Error;
    /// The error is not just a status.
    bool IsConnectionError = false;

    /// By its name in any case.
    std::optional<std::string> Header(std::string_view name) const;
};

/// A request that goes on from frame to frame and never holds one up.
///
///     auto request = WebRequest::Send({.Url = address, .TimeoutSeconds = 5});
///     co_await request;
///     if (!request->Failed()) Use(request->Reply().Body);
///
/// It ends when nobody holds it any longer.
class WebRequest : public Operation {
  public:
    static std::shared_ptr<WebRequest> Send(WebCall call);
    /// For other threads than the main one: waits for the reply, and touches nothing of the game.
    static WebReply Fetch(WebCall call);

    explicit WebRequest(WebCall call);
    ~WebRequest() override;

    /// Of the reply; 0 while its length is not known.
    float Progress() const override;
    const WebReply& Reply() const { return _reply; }
    /// Ends it now, as failed.
    void Abort();

  private:
    class Transfer;
    class Module;

    void Finish(WebReply reply);

    std::unique_ptr<Transfer> _transfer;
    WebReply _reply;
};

/// Whether an address leads to this machine by "http" or "https".
bool IsLoopback(const std::string& url);

}  // namespace Engine
