#pragma once

#include <cstdint>
#include <string>

#include "engine/core/callback.h"
#include "engine/web/web_request.h"

namespace Tovrik::Wrenfold::School {

/// Sends one request to the school's service, once, and tells how it ended. The loader need not outlive the call.
class SchoolDataLoader {
  public:
    /// Gets the reply's text. By throwing `UnreadableReply` it makes the request a failed one.
    using Success = Engine::Callback<void(const std::string& text)>;
    /// The status is 0 when no whole reply came.
    using Failure = Engine::Callback<void(std::int64_t status, const std::string& message)>;

    explicit SchoolDataLoader(Engine::WebCall request) : _request(std::move(request)) {}

    /// Runs on the network service, whose `DownloadError` hears of a failure unless that is disabled.
    void Download(Success onSuccess, Failure onFailure = {}, bool disableDefaultErrorHandler = false) const;
    /// The same for a caller that awaits it.
    Engine::Task DownloadAndWait(Success onSuccess, Failure onFailure, bool disableDefaultErrorHandler = false) const;

  private:
    Engine::WebCall _request;
};

}  // namespace Tovrik::Wrenfold::School
