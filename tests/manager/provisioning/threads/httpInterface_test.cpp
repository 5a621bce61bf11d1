/*
 * Sends requests through CHTTPInterface to small local servers that answer with prepared HTTP
 * text, and checks the result code, the status, the body and what reached the server. The result
 * code tells whether the exchange worked and is separate from the status, so a 404 that arrives
 * whole is a success. Each test has one client and one response for all its requests. Credentials,
 * timeouts and the size limit therefore stay in force until the test changes them.
 */
#include "manager/provisioning/http/httpInterface.h"

#include <future>

#include "tests/manager/provisioning/freshPhone.h"
#include "tests/support/soon.h"
#include "tests/support/webServer.h"

namespace {

class Http : public FreshPhone {
protected:
    // The response is used again for each request, so an empty body or a status of 0 also shows
    // that nothing of the previous answer is left.
    HttpResult request(const std::string& url, const CHTTPRequest& what = {}) {
        return m_client.RequestURL(url, what, m_response);
    }

    CHTTPInterface m_client;
    CHTTPResponse m_response;
};

TEST_F(Http, HandsOnOnlyWhatHasComeWhole) {
    const std::string head = "HTTP/1.1 200 OK\r\n";
    // Four bytes of an announced nine, or chunks without the closing empty one, are a partial
    // file, and the bytes that did come are withheld. A redirect that can't be followed leaves
    // status 0, but one that leads round in a circle ends with the last 302.
    const struct {
        std::string answer;
        HttpResult result;
        int status;
        std::string body;
    } cases[] = {
        {webAnswer(200, "text"), eHTTP_SUCCESS, 200, "text"},
        {webAnswer(404, "gone"), eHTTP_SUCCESS, 404, "gone"},
        {"HTTP/1.1 204\r\n\r\n", eHTTP_SUCCESS, 204, ""},
        {head + "content-length: 9\r\n\r\ntext", eHTTP_PARTIAL_FILE, 200, ""},
        {head + "Transfer-Encoding: chunked\r\n\r\n4\r\ntext\r\n", eHTTP_PARTIAL_FILE, 200, ""},
        {head + "Content-Length: 4294967295\r\n\r\ntext", eHTTP_FAILURE, 200, ""},
        {head + "\r\n" + std::string(101, 'x'), eHTTP_FAILURE, 200, ""},
        {webAnswer(302, "", "Location: file:///etc/passwd"), eHTTP_UNSUPPORTED_PROTOCOL, 0, ""},
        {webAnswer(302, "", "Location: http://localhost/"), eHTTP_HOST_UNRESOLVED, 0, ""},
        {webAnswer(302, "round", "Location: /again"), eHTTP_FAILURE, 302, ""},
    };
    // The 101 letters come without a length and exceed this by one, while the answer before them
    // already announces too much in its header.
    m_response.sizeLimit = 100;
    setenv("http_proxy", "http://127.0.0.1:1", 1);  // the proxy settings of the machine must be ignored
    for (const auto& one : cases) {
        const WebServer server([&](const WebRequest&) { return one.answer; });
        EXPECT_EQ(request(server.url()), one.result) << one.answer;
        EXPECT_EQ(m_response.GetStatusCode(), one.status) << one.answer;
        EXPECT_EQ(m_response.body, one.body);
    }
}

TEST_F(Http, SendsItsHeadersOnceAndNoLineThatIsSmuggledIn) {
    const WebServer server([](const WebRequest&) { return webAnswer(200); });
    request(server.url(), {.headers = {.entries = {{"cache-control", "max-age=1"}}}, .entityTag = "7"});
    // The line break in the tag would add a second Host line to the request. It is refused before
    // anything is sent, which is why the server has seen one request only.
    EXPECT_EQ(request(server.url(), {.entityTag = "7\r\nHost: other"}), eHTTP_FAILURE);
    ASSERT_EQ(server.requests().size(), 1u);
    const WebRequest seen = server.requests()[0];
    // The \r at the end makes sure that nothing follows the agent's name on its line.
    for (const char* line : {"User-Agent: VELOR/TANSY/v6.7+(5341)/Std/01\r", "Pragma: no-cache", "If-None-Match: 7"})
        EXPECT_TRUE(seen.has(line)) << seen.head;
    EXPECT_FALSE(seen.has("Cache-Control"));
}

TEST_F(Http, UploadsAllOfItEachTimeAndAgainAfterAChallenge) {
    // An upload to /old is first sent on to /new and there asked for credentials, so the method
    // and the whole body must survive both a redirect and a repetition.
    const WebServer server([](const WebRequest& seen) {
        if (seen.path() == "/old")
            return webAnswer(301, "", "Location: /new");
        return seen.has("Authorization: Basic dTpw") ? webAnswer(201) : webAnswer(401, "", "WWW-Authenticate: Basic");
    });
    m_client.SetCredentials({"u", "p"});
    // One client sends a short body, a long one and then none. The last shows that a DELETE
    // carries nothing over from the upload before it.
    for (const CHTTPRequest& upload : {CHTTPRequest{.method = "PUT", .body = "first"},
                                       {.method = "PUT", .body = std::string(200'000, '2')},
                                       {.method = "DELETE"}}) {
        EXPECT_EQ(request(server.url("/old"), upload), eHTTP_SUCCESS);
        EXPECT_EQ(m_response.GetStatusCode(), 201);
        EXPECT_TRUE(server.requests().back().has(upload.method + " /new"));
        EXPECT_TRUE(server.requests().back().body == upload.body);
    }
    request(server.url("/new"), {.method = "POST", .body = "a=1"});
    EXPECT_EQ(server.requests().back().body, "a=1");
}

TEST_F(Http, LeavesTheCredentialsWithTheFirstServer) {
    const WebServer other([](const WebRequest&) { return webAnswer(200, "moved"); }, {}, "127.0.0.2");
    // The first server's answer refers to the other, which is declared earlier and so outlives it.
    const WebServer first([&](const WebRequest&) { return webAnswer(302, "", "Location: " + other.url()); });
    const std::string url = m_client.extractURLCredentials(first.url("/a@b").insert(7, "u%40x:p@"));
    EXPECT_EQ(url, first.url("/a@b"));
    EXPECT_EQ(m_client.GetSavedCredentials(), (HttpCredentials{"u@x", "p"}));

    EXPECT_EQ(request(url, {.headers = {.entries = {{"Cookie", "c"}}}}), eHTTP_SUCCESS);
    EXPECT_EQ(m_response.body, "moved");
    EXPECT_TRUE(first.requests().at(0).has("Authorization: Basic"));
    EXPECT_FALSE(other.requests().at(0).has("Authorization") || other.requests().at(0).has("Cookie"));

    // When redirects are not followed, the 302 is itself the answer and counts as a success.
    EXPECT_EQ(request(url, {.followsRedirects = false}), eHTTP_SUCCESS);
    EXPECT_EQ(m_response.GetStatusCode(), 302);
}

TEST_F(Http, GivesUpOnASilentServerWhenToldToOrInTime) {
    const WebServer server([](const WebRequest& seen) { return seen.path() == "/silent" ? "" : webAnswer(200); });
    const std::function<void()> ways[] = {[&] { m_client.CancelRequest(true); }, CHTTPInterface::CancelAllRequests};
    for (const auto& cancel : ways) {
        // The count is taken before the request starts, so the wait below can't be satisfied by a
        // request of the previous round. Cancelling only after the server has seen the new one
        // makes sure that a running request is hit.
        const size_t before = server.requests().size();
        auto result = std::async(std::launch::async, [&] { return request(server.url("/silent")); });
        ASSERT_TRUE(soon([&] { return server.requests().size() > before; }));
        cancel();
        EXPECT_EQ(result.get(), eHTTP_ABORTED);
        EXPECT_EQ(request(server.url()), eHTTP_SUCCESS) << "the next one is not affected";
    }
    m_client.SetStallTimeout(1s);
    EXPECT_EQ(request(server.url("/silent")), eHTTP_TIMEOUT);
    // The stall limit is taken away again, so that the next timeout can only come from the limit
    // on the whole request.
    m_client.SetStallTimeout(0s);
    m_client.SetTimeout(1s);
    EXPECT_EQ(request(server.url("/silent")), eHTTP_TIMEOUT);
}

}  // namespace
