/*
 * Checks web requests against real local servers: which certificates are accepted, what goes over
 * the wire, and how a refusal differs from a failed connection. The last test drives the
 * connectivity check through engine frames, since its answer has to arrive on the thread that
 * asked.
 */
#include "engine/web/web_request.h"

#include <gmock/gmock.h>

#include "online/frontend/engine_thread.h"
#include "online/frontend/network_connectivity_checker.h"
#include "online/online_settings.h"
#include "tests/online/test_server.h"
#include "tests/stage.h"

using namespace Engine;
using testing::HasSubstr;

TEST(WebRequest, ChecksTheCertificate) {
    TestServer server(true);
    WebCall call{.Url = server.Address() + "/probe"};
    const WebReply untrusted = WebRequest::Fetch(call);
    EXPECT_TRUE(untrusted.IsConnectionError);
    EXPECT_THAT(untrusted.Error, HasSubstr("certificate"));
    call.TrustedCertificates = server.Certificate;
    EXPECT_EQ(WebRequest::Fetch(call).Status, 200);
    call.Url.replace(call.Url.find("127.0.0.1"), 9, "localhost");
    EXPECT_THAT(WebRequest::Fetch(call).Error, HasSubstr("certificate"));
}

TEST(WebRequest, PostsItsAddressHeadersAndBodyAsTheyStand) {
    Server::StandIn server;
    server.Routes().Post(".*", [](const httplib::Request& request, httplib::Response& response) {
        response.status = 409;
        response.set_content(request.target + " " + request.get_header_value("Token") + " " + request.body +
                                 request.get_header_value("Smuggled"),
                             "text/plain");
    });
    server.Start();
    const WebReply reply = WebRequest::Fetch({.Url = server.Address() + "//a?b[0]=1",
                                              .Method = WebMethod::Post,
                                              .Headers = {{"Token", "t\r\nSmuggled: yes"}},
                                              .Body = "{}"});
    EXPECT_EQ(reply.Body, "//a?b[0]=1 t {}");
    EXPECT_EQ(reply.Status, 409);
    // A 409 fills Error, yet it is no connection error, because the server did answer.
    EXPECT_FALSE(reply.Error.empty() || reply.IsConnectionError);
}

TEST(NetworkConnectivityChecker, TellsOnTheMainThreadWhetherTheProbePageAnswers) {
    TestServer server;
    Stage stage({.ContentRoots = {server.Content()}});
    EngineThread::initEngineThread();
    auto isOnline = [&] {
        std::optional<bool> answer;
        NetworkConnectivityChecker::IsOnline([&, asker = std::this_thread::get_id()](bool online) {
            EXPECT_EQ(std::this_thread::get_id(), asker);
            answer = online;
        });
        // Frames must keep running for the callback to come on this thread. After 5000 tries, at
        // least five seconds, value() throws, so a missing answer fails the test instead of
        // hanging it.
        for (int i = 0; i < 5000 && !answer; ++i, usleep(1000)) stage.Frame();
        return answer.value();
    };
    EXPECT_TRUE(isOnline());
    // A success status is not enough: an empty 204 in place of the probe page counts as offline.
    server.Misbehave("probe", Replies(204));
    EXPECT_FALSE(isOnline());
    // Even with no page to ask, the callback has to come, or value() would throw.
    Tovrik::Wrenfold::OnlineSettings::Current().ProbePage.clear();
    EXPECT_FALSE(isOnline());
}
