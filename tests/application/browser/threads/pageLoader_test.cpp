// Tests the page loader with a web server that each test scripts.
#include "application/browser/browserQueries.h"
#include "manager/data/serverList.h"
#include "tests/application/browser/pageLoading.h"

namespace {

using Result = PageOutcome::Result;

// Accepts the user "u" with the password "p", and "v" without a password.
bool isLoggedIn(const WebRequest& request) {
    // Basic authentication encodes name, colon and password together, so a user without a password
    // still sends a value of his own.
    return request.has("Authorization: Basic dTpw") || request.has("Authorization: Basic djo=");
}

// Has the signature of a server's handler, so that tests can pass it to a WebServer directly.
std::string guarded(const WebRequest& request) {
    return isLoggedIn(request) ? page() : webAnswer(401, "", "WWW-Authenticate: Basic realm=\"r\"");
}

TEST_F(PageLoading, FollowsToWhereThePageIsAndFetchesItsPicturesFromThere) {
    // Built from a list of bytes, since a plain literal would end at its first zero.
    const std::string dot = {0, 0, 1, 1, 0};
    setSetting<eDATA_NVPHONEXT>("201");
    // The path is /a, then /sub/b.wml, whose picture names are resolved against the new address:
    // $PHONEXT becomes the extension 201, hence /sub/201, which leads on to /dot.
    WebServer server([&](const WebRequest& request) {
        return request.path() == "/a"           ? webAnswer(302, "", "Location: sub/b.wml")
               : request.path() == "/sub/201"   ? webAnswer(301, "", "Location: /dot")
               : request.path() == "/dot"       ? webAnswer(200, dot, "Content-Type: image/vnd.wap.wbmp")
               : request.path() == "/sub/b.wml" ? page("<img src='$PHONEXT'/><img src='/gone'/>")
                                                : webAnswer(404);
    });
    const PageOutcome moved = load(server.url("/a#two"));
    ASSERT_EQ(moved.result, Result::page);
    // The redirect names no fragment, so the one of the original address is kept.
    EXPECT_EQ(moved.page->url, server.url("/sub/b.wml#two"));
    ASSERT_EQ(moved.page->pictures.size(), 2u);
    // A picture that cannot be fetched leaves an empty entry, so the others keep their positions.
    EXPECT_TRUE(moved.page->pictures[0]);
    EXPECT_FALSE(moved.page->pictures[1]);
}

TEST_F(PageLoading, SendsAFormOnOnlyToAServerThatWantsItThere) {
    // Status 307 demands the same method and body at the new address, while 303 demands a GET for
    // the result.
    WebServer server([&](const WebRequest& request) {
        return request.path() == "/moved"   ? webAnswer(307, "", "Location: /order")
               : request.path() == "/order" ? webAnswer(303, "", "Location: /thanks")
                                            : page();
    });
    loader->start({.url = server.url("/moved"), .postFields = "n=1", .isPost = true});
    EXPECT_EQ(outcome().result, Result::page);
    // Stops the test before the indexes below could reach past the end.
    ASSERT_EQ(server.requests().size(), 3u);
    EXPECT_TRUE(server.requests()[1].has("POST /order"));
    EXPECT_EQ(server.requests()[1].body, "n=1");
    EXPECT_TRUE(server.requests()[2].has("GET /thanks"));
}

TEST_F(PageLoading, SaysWhyThereIsNoPage) {
    // The parameter's name has a capital and its value is quoted, and both must be understood: the
    // page's e9 byte is no valid UTF-8.
    constexpr const char* LATIN = "Content-Type: text/vnd.wap.wml; Charset=\"ISO-8859-1\"";
    WebServer server([&](const WebRequest& request) {
        // /long sends 10 MiB of blanks, more than the loader accepts as a page.
        return request.path() == "/loop"    ? webAnswer(302, "", "Location: /loop")
               : request.path() == "/text"  ? webAnswer(200, "text")
               : request.path() == "/latin" ? webAnswer(200, "<wml><card title='\xe9'/></wml>", LATIN)
               : request.path() == "/long"  ? webAnswer(200, std::string(10 << 20, ' '))
                                            : webAnswer(500);
    });
    // /loop leads to itself. The loader gives up after a while and reports the last status it got.
    EXPECT_EQ(load(server.url("/loop")).httpStatus, 302);
    EXPECT_EQ(load(server.url("/text")).fault, WmlFault::notWml);
    EXPECT_EQ(load(server.url("/latin")).result, Result::page);
    EXPECT_EQ(load(server.url("/long")).result, Result::noWml);
    EXPECT_EQ(load(server.url("/else")).httpStatus, 500);
    // Nothing is expected to listen on port 1, so the connection fails without any HTTP status.
    EXPECT_EQ(load("http://127.0.0.1:1/").result, Result::noServer);
}

TEST_F(PageLoading, StopsAtOnceAndKeepsAPageThatLacksOnlyPictures) {
    // Counts the requests that get an empty answer. It is atomic because the handler runs while
    // the test polls it.
    std::atomic<int> silent{0};
    WebServer server([&](const WebRequest& request) {
        if (request.path() == "/page")
            return page("<img src='picture'/>");
        ++silent;
        return std::string();
    });
    // The count is not reset between calls, so "requests" is the total so far: 1 for /nothing,
    // then 2 once the picture of /page has been asked for. Only then is the load known to be at
    // the point where it should be stopped.
    const auto stopAt = [&](const std::string& path, int requests) {
        loader->start({.url = server.url(path)});
        while (silent < requests)
            taskDelay(10ms);
        // Taken before stop(), so that the time stop() itself needs counts towards the second.
        const Deadline soonEnough = Deadline::in(1s);
        loader->stop();
        const PageOutcome stopped = outcome(soonEnough);
        return stopped.result;
    };
    EXPECT_EQ(stopAt("/nothing", 1), Result::stopped);
    EXPECT_EQ(stopAt("/page", 2), Result::page);
    loader->start({.url = server.url("/nothing")});
    // start() returns the number that the outcome repeats, which tells the two requests apart.
    const int second = loader->start({.url = server.url("/page")});
    loader->stop();
    EXPECT_EQ(outcome().number, second);  // the first request reports no outcome
}

TEST_F(PageLoading, SkipsPicturesButNoPageForWhoeverWaits) {
    // Declared before the server, so that they outlive the handlers that read them.
    std::atomic<bool> pageMayCome{false}, pictureMayCome{false};
    WebServer server([&](const WebRequest& request) {
        const bool isPage = request.path() == "/page";
        while (!(isPage ? pageMayCome : pictureMayCome))
            taskDelay(10ms);
        return isPage ? page("<img src='picture'/>") : std::string();
    });
    // The first round skips the pictures while the page itself is still held back, the second when
    // the page has come and its picture has been requested.
    for (const bool isEarly : {true, false}) {
        pageMayCome = !isEarly;
        // The server keeps the requests of earlier rounds, so each round counts from here: one
        // more for the page, two with the picture.
        const size_t previousCount = server.requests().size();
        loader->start({.url = server.url("/page")});
        while (server.requests().size() < previousCount + (isEarly ? 1 : 2))
            taskDelay(10ms);
        // The picture stays blocked in both rounds, so an outcome can only come through this call.
        loader->skipPictures();
        pageMayCome = true;
        EXPECT_EQ(outcome().result, Result::page);
    }
    // Lets handlers that still wait for the picture leave their loop.
    pictureMayCome = true;
}

TEST_F(PageLoading, IsSentOnOnlyToWhereItMayGo) {
    WebServer elsewhere([](const WebRequest&) { return page(); });
    WebServer server([&](const WebRequest& request) {
        return request.path() == "/near"  ? webAnswer(302, "", "Location: /page")
               : request.path() == "/far" ? webAnswer(302, "", "Location: " + elsewhere.url())
                                          : page();
    });
    // The function below captures nothing, so it reads the address from a static. The assignment
    // is separate because an initializer would run only once and keep an outdated address if the
    // test is repeated.
    static std::string trusted;
    trusted = server.url();
    const auto isTrusted = [](const std::string& url) { return url.starts_with(trusted); };
    loader->start({.url = server.url("/near"), .isRedirectAllowed = isTrusted});
    EXPECT_EQ(outcome().result, Result::page);
    // A refused redirect ends the load with the status of the redirect itself, and the other
    // server gets no request.
    loader->start({.url = server.url("/far"), .isRedirectAllowed = isTrusted});
    EXPECT_EQ(outcome().httpStatus, 302);
    EXPECT_TRUE(elsewhere.requests().empty());
}

TEST_F(PageLoading, GivesALoginOnlyToTheServerThatAskedForIt) {
    WebServer first(guarded), second(guarded);
    // With the first server as the home page, its login has to survive the new loader further
    // down.
    setSetting<eDATA_WMLHOME>(first.url());
    loader->start({.url = first.url()});
    // answerQuestion() returns the prompt that was on the screen. The wrong password makes the
    // loader ask again with another one.
    EXPECT_EQ(answerQuestion(u"u", u"no"), ScreenText(PROMPT_PLEASE_ENTER_USER_NAME_AND_PASSWORD));
    EXPECT_EQ(answerQuestion(u"u", u"p"), ScreenText(PROMPT_NOT_ACCEPTED_PLEASE_TRY_AGAIN));
    EXPECT_EQ(outcome().result, Result::page);
    EXPECT_EQ(load(first.url("/again")).result, Result::page);

    loader->start({.url = second.url()});
    // An empty name cancels the login.
    answerQuestion(u"", u"");
    EXPECT_EQ(outcome().result, Result::loginCancelled);
    // Checked before "v" logs in below, since from then on requests to this server rightly carry a
    // login.
    for (const WebRequest& request : second.requests())
        EXPECT_FALSE(request.has("Authorization"));
    loader->start({.url = second.url()});
    answerQuestion(u"v", u"");
    EXPECT_EQ(outcome().result, Result::page);

    // Replaces the loader object, so the login can only come from what was stored outside it.
    loader.emplace().init();  // as after a restart
    EXPECT_EQ(load(first.url()).result, Result::page);
    loader->clearLogins();  // another user logs in
    // A load that does not act for the user ends with the 401 instead of a question.
    loader->start({.url = first.url(), .actsForUser = false});
    EXPECT_EQ(outcome().httpStatus, 401);
}

TEST_F(PageLoading, SendsNoFormInTheNameOfAUserWhoDoesNotKnowOfIt) {
    WebServer server(guarded);
    setSetting<eDATA_WMLHOME>(server.url());
    loader->start({.url = server.url()});
    answerQuestion(u"u", u"p");
    EXPECT_EQ(outcome().result, Result::page);

    // The login is known by now, yet the form goes out without it, because it could act in the
    // user's name.
    loader->start({.url = server.url(), .postFields = "forwardTo=900", .isPost = true, .actsForUser = false});
    EXPECT_EQ(outcome().httpStatus, 401);
    EXPECT_FALSE(server.requests().back().has("Authorization"));
    // A mere fetch may use the login, even if it does not act for the user.
    loader->start({.url = server.url(), .actsForUser = false});
    EXPECT_EQ(outcome().result, Result::page);
}

TEST_F(PageLoading, AsksTheUserNoLongerThanTheServerAsksHim) {
    // The short interval lets the loader repeat its request quickly while the question stands
    // open.
    loader.emplace().init(10ms);
    std::atomic<bool> isWrong{true};
    WebServer server([&](const WebRequest& request) { return isWrong ? guarded(request) : page(); });
    loader->start({.url = server.url()});
    // Nobody answers, so the second and third requests are repeats made while the prompt is shown.
    while (server.requests().size() < 3)
        taskDelay(10ms);
    EXPECT_TRUE(authScrnIsActive());
    // From here on the server gives the page without a login, and the next repeat has to close the
    // prompt.
    isWrong = false;
    EXPECT_EQ(outcome().result, Result::page);
    EXPECT_FALSE(authScrnIsActive());
    for (const WebRequest& request : server.requests())
        EXPECT_FALSE(request.has("Authorization"));
}

TEST_F(PageLoading, GoesThroughTheProxyUnlessThereIsNoneOrItIsAFileServer) {
    const WebServer proxy([](const WebRequest& request) {
        return request.has("Proxy-Authorization: Basic dTpw")
                   ? page()
                   : webAnswer(407, "", "Proxy-Authenticate: Basic realm=\"proxy\"");
    });
    const WebServer server([](const WebRequest&) { return page(); });
    setSetting<eDATA_WMLPROXY>("127.0.0.1");
    setSetting<eDATA_WMLPORT>(proxy.port());
    // The host name is reserved for examples, so the page can only come through the proxy.
    loader->start({.url = "http://canteen.example/"});
    answerQuestion(u"u", u"p");
    EXPECT_EQ(outcome().result, Result::page);
    // A proxy gets the whole address in the request line, not just the path.
    EXPECT_EQ(proxy.requests().back().path(), "http://canteen.example/");

    // The host is now listed as a file server, so the load goes directly to it. The count of one
    // request below proves that.
    setting<eDATA_HTTPSRVR>().setFromString("127.0.0.1");
    EXPECT_EQ(load(server.url()).result, Result::page);
    EXPECT_EQ(server.requests().size(), 1u);
    setting<eDATA_HTTPSRVR>().clear();

    // Names under .invalid do not resolve, so this load finds no proxy and has to go to the server
    // directly.
    setSetting<eDATA_WMLPROXY>("nowhere.invalid");
    EXPECT_EQ(load(server.url()).result, Result::page);
}

}  // namespace
