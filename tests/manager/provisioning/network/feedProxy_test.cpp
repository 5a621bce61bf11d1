// Tests the browser's access to the web through a real proxy.
#include <fstream>

#include "manager/provisioning/offered/feedHttpInterface.h"
#include "platform/programs/childProgram.h"
#include "tests/manager/provisioning/freshPhone.h"
#include "tests/support/soon.h"
#include "tests/support/webServer.h"

namespace {

using Feed = FreshPhone;

TEST_F(Feed, GoesThroughTheProxyUnlessItIsSecure) {
    // A lone \xe4 is no valid UTF-8 but means ä in Latin-1, while \xc3\xa4 is ä in UTF-8, so the
    // two bodies call for different decoding.
    const WebServer server(
        [](const WebRequest& seen) { return webAnswer(200, seen.has("latin") ? "\xe4" : "\xc3\xa4!"); });
    // The proxy uses the server's port on another address, so that no other process can have taken it.
    const std::string port = std::to_string(server.port()), configuration = phonePath("/tmp/proxy.conf");
    // The temporary stream closes at the end of this statement, so the file is complete before the
    // proxy reads it. The Upstream line sends hosts below .test to the local server without a name
    // lookup.
    std::ofstream(configuration) << "Listen 127.0.0.2\nPort " << port << "\nBasicAuth u p\nLogLevel Error\n"
                                 << "Upstream http 127.0.0.1:" << port << " \".test\"\n";
    const ChildProgram proxy({"tinyproxy", "-d", "-c", configuration});
    ASSERT_TRUE(soon([&] { return bool{connectTcp(*SocketAddress::of("127.0.0.2", server.port()), 1s)}; }));
    setSetting<eDATA_WMLPROXY>("127.0.0.2");
    setSetting<eDATA_WMLPORT>(server.port());

    CFeedHttpInterface feed;
    CHTTPResponse response;
    // The proxy's demand for a password is a complete response, so only the status 407 tells of
    // it.
    EXPECT_EQ(feed.Perform(L"http://feeds.test/", {}, response), eHTTP_SUCCESS);
    EXPECT_EQ(response.GetStatusCode(), 407);
    feed.SetProxyCredentials({"u", "p"});
    EXPECT_EQ(feed.GetURL(L"http://feeds.test/a b"), L"ä!");
    EXPECT_TRUE(server.requests().at(0).has("/a%20b ") && server.requests().at(0).has("tinyproxy"));
    EXPECT_EQ(feed.GetURL(L"http://feeds.test/latin"), L"ä");
    // A secure address bypasses the proxy, so the phone must look up the host itself, and names
    // below .test don't exist.
    EXPECT_EQ(feed.Perform(L"https://feeds.test/", {}, response), eHTTP_HOST_UNRESOLVED);
    EXPECT_EQ(feed.Perform(L"", {}, response), eHTTP_BAD_URL);
}

}  // namespace
