/*
 * Runs web requests through libcurl, each with a handle pair of its own inside a Transfer. Send
 * registers a request with the Module, which steps every pending one once a frame, while Fetch
 * steps a local Transfer in a loop until the reply is there. The callbacks fill the reply during
 * Step, and Transfer::Finish adds status and error. WebRequest::Finish then frees the Transfer and
 * completes the operation, so a missing Transfer means that the request is over.
 */
#include "engine/web/web_request.h"

#include <curl/curl.h>

#include <algorithm>
#include <chrono>

#include "engine/core/application.h"
#include "engine/types/text.h"

namespace Engine {

std::optional<std::string> WebReply::Header(std::string_view name) const {
    // If a name occurs more than once, the first one counts.
    for (const auto& [own, value] : Headers)
        if (EqualsIgnoringCase(own, name)) return value;
    return std::nullopt;
}

bool IsLoopback(const std::string& url) {
    std::unique_ptr<CURLU, void (*)(CURLU*)> parts(curl_url(), curl_url_cleanup);
    char* found = nullptr;
    if (!url.starts_with("http://") && !url.starts_with("https://")) return false;
    if (curl_url_set(parts.get(), CURLUPART_URL, url.c_str(), 0) ||
        curl_url_get(parts.get(), CURLUPART_HOST, &found, 0))
        return false;
    const std::string host = found;
    curl_free(found);
    return host == "127.0.0.1" || host == "localhost" || host == "[::1]";
}

/// One exchange with the library, from which nothing but its reply remains.
class WebRequest::Transfer {
  public:
    explicit Transfer(WebCall call) : _call(std::move(call)) {
        SetRequest();
        SetLimits();
        Set(CURLOPT_WRITEFUNCTION, &TakeBody);
        // The library keeps this pointer, so a Transfer must stay at its address until it is
        // destroyed.
        Set(CURLOPT_WRITEDATA, this);
        Set(CURLOPT_HEADERFUNCTION, &TakeHeader);
        Set(CURLOPT_HEADERDATA, this);
        curl_multi_add_handle(_multi, _easy);
    }
    ~Transfer() {
        // The handle leaves the multi handle before either is cleaned up, and the header list goes
        // last, as the easy handle refers to it.
        curl_multi_remove_handle(_multi, _easy);
        curl_easy_cleanup(_easy);
        curl_multi_cleanup(_multi);
        curl_slist_free_all(_headers);
    }

    /// Takes what has come, waiting for it that long at most. None while there is more to come.
    std::optional<WebReply> Step(int milliseconds) {
        int count = 0;
        // With 0 there is no waiting at all, which is what keeps a frame from being held up.
        if (milliseconds > 0) curl_multi_poll(_multi, nullptr, 0, milliseconds, nullptr);
        curl_multi_perform(_multi, &count);
        if (const CURLMsg* end = curl_multi_info_read(_multi, &count)) return Finish(ErrorOf(end->data.result));
        // Counted from the start or from the last piece of the body, so connecting and waiting for
        // the headers use up the same time.
        if (Clock::now() - _lastByte > std::chrono::duration<double>(_call.StallSeconds))
            return Finish("The server has stopped answering");
        return std::nullopt;
    }

    float Progress() const {
        curl_off_t length = 0;
        curl_easy_getinfo(_easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
        // An unknown length is reported as -1 and gives 0; 50 of 200 bytes give 0.25.
        return length > 0 ? std::min(float(_reply.Body.size()) / float(length), 1.0f) : 0;
    }

  private:
    using Clock = std::chrono::steady_clock;
    static constexpr std::size_t MostHeaders = 200;

    template <class T>
    void Set(CURLoption option, T value) {
        curl_easy_setopt(_easy, option, value);
    }

    void SetRequest() {
        Set(CURLOPT_URL, _call.Url.c_str());
        // Otherwise the library would resolve "/../" and "/./" in the path before sending.
        Set(CURLOPT_PATH_AS_IS, 1L);
        if (IsLoopback(_call.Url)) Set(CURLOPT_PROXY, "");
        if (_call.Method == WebMethod::Head) Set(CURLOPT_NOBODY, 1L);
        if (_call.Method == WebMethod::Post) {
            // The size is given because the body may contain zero bytes. The library does not copy
            // the data, so _call has to outlive the exchange.
            Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(_call.Body.size()));
            Set(CURLOPT_POSTFIELDS, _call.Body.data());
        }
        // A name with nothing after the colon removes the library's own header, which could make a
        // larger post wait for the server's consent.
        _headers = curl_slist_append(_headers, "Expect:");
        for (const auto& [name, value] : _call.Headers) {
            // A line break in a value would begin a header of its own.
            const std::string line = name + ": " + value.substr(0, value.find_first_of("\r\n"));
            // The list copies the text, so the temporary line may go.
            _headers = curl_slist_append(_headers, line.c_str());
        }
        Set(CURLOPT_HTTPHEADER, _headers);
    }

    void SetLimits() {
        Set(CURLOPT_PROTOCOLS_STR, "http,https,file");
        // A call that began with https stays with it through all redirects; one that began with
        // http may change to https.
        Set(CURLOPT_REDIR_PROTOCOLS_STR, _call.Url.starts_with("https") ? "https" : "http,https");
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, 8L);
        // In milliseconds: 0.5 becomes 500, and 0 stays without a limit.
        Set(CURLOPT_TIMEOUT_MS, long(_call.TimeoutSeconds * 1000));
        Set(CURLOPT_BUFFERSIZE, 256L << 10);
        // No signals for timeouts, as Fetch is meant for other threads.
        Set(CURLOPT_NOSIGNAL, 1L);
        // Else giving up would wait for a name that is still being looked up.
        Set(CURLOPT_QUICK_EXIT, 1L);
        if (!_call.TrustedCertificates.empty()) Set(CURLOPT_CAINFO, _call.TrustedCertificates.c_str());
    }

    static std::size_t TakeBody(char* bytes, std::size_t, std::size_t count, void* transfer) {
        Transfer& self = *static_cast<Transfer*>(transfer);
        // Returning another number than was handed over makes the library end with
        // CURLE_WRITE_ERROR, which ErrorOf words as a reply that is too long. A body of exactly
        // LongestReply bytes still passes.
        if (self._reply.Body.size() + count > self._call.LongestReply) return 0;
        self._reply.Body.append(bytes, count);
        self._lastByte = Clock::now();
        return count;
    }

    static std::size_t TakeHeader(char* bytes, std::size_t, std::size_t count, void* transfer) {
        auto& headers = static_cast<Transfer*>(transfer)->_reply.Headers;
        const std::string_view line(bytes, count);
        // After a redirect another reply begins.
        if (line.starts_with("HTTP/")) headers.clear();
        else if (std::size_t colon = line.find(':'); colon != line.npos)
            headers.emplace_back(line.substr(0, colon), Trimmed(line.substr(colon + 1)));
        // The library hands over one line at a time. Lines without a colon, such as the empty one
        // at the end, add nothing; with more than 200 headers the exchange fails just as an
        // overlong body does.
        return headers.size() > MostHeaders ? 0 : count;
    }

    static std::string ErrorOf(CURLcode code) {
        if (code == CURLE_OK) return {};
        if (code == CURLE_COULDNT_RESOLVE_HOST) return "Cannot resolve destination host.";
        return code == CURLE_WRITE_ERROR ? "The reply is too long" : curl_easy_strerror(code);
    }

    WebReply Finish(std::string error) {
        long status = 0;
        curl_easy_getinfo(_easy, CURLINFO_RESPONSE_CODE, &status);
        _reply.Status = int(status);
        _reply.IsConnectionError = !error.empty();
        // A failed exchange keeps its own message even if a status came. A complete reply with
        // status 404 gets "HTTP 404", and IsConnectionError stays false.
        _reply.Error = error.empty() && status >= 400 ? "HTTP " + std::to_string(status) : std::move(error);
        // The reply is moved out, so the Transfer must not be stepped again after this.
        return std::move(_reply);
    }

    WebCall _call;
    WebReply _reply;
    CURL* _easy = curl_easy_init();
    CURLM* _multi = curl_multi_init();
    curl_slist* _headers = nullptr;
    Clock::time_point _lastByte = Clock::now();
};

class WebRequest::Module : public FrameModule {
  public:
    void Events() override {
        // Frames that are stepped by hand would pass by the thousand before a server can answer.
        const int patience = Application::Current().Settings().SteppedByHand ? 5 : 0;
        // The list is taken out first: finishing a request may run code that sends another, which
        // then lands in the new list and does not disturb this loop.
        for (const auto& held : std::exchange(Requests, {})) {
            const std::shared_ptr<WebRequest> request = held.lock();
            // Has to come before Step, because an aborted request no longer has a Transfer.
            if (!request || request->Done()) continue;
            std::optional<WebReply> reply = request->_transfer->Step(patience);
            if (reply) request->Finish(std::move(*reply));
            else Requests.push_back(held);
        }
    }

    std::vector<std::weak_ptr<WebRequest>> Requests;
};

WebRequest::WebRequest(WebCall call) : _transfer(std::make_unique<Transfer>(std::move(call))) {}
WebRequest::~WebRequest() = default;

std::shared_ptr<WebRequest> WebRequest::Send(WebCall call) {
    auto request = std::make_shared<WebRequest>(std::move(call));
    // The list holds it weakly, so dropping the returned pointer ends the request.
    Application::Current().Get<Module>().Requests.push_back(request);
    return request;
}

WebReply WebRequest::Fetch(WebCall call) {
    // Uses neither Application nor Module, and blocks in slices of up to 50 ms until there is a
    // reply or an error.
    Transfer transfer(std::move(call));
    while (true)
        if (std::optional<WebReply> reply = transfer.Step(50)) return std::move(*reply);
}

float WebRequest::Progress() const { return _transfer ? _transfer->Progress() : 1; }

void WebRequest::Abort() {
    if (!Done()) Finish({.Error = "Request aborted", .IsConnectionError = true});
}

void WebRequest::Finish(WebReply reply) {
    // The reply is in place before Complete, so whoever that wakes can read it at once.
    _transfer = nullptr;
    _reply = std::move(reply);
    Complete(_reply.Error.empty());
}

}  // namespace Engine
