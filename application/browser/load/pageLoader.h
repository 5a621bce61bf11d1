// Fetches pages for the browser, one at a time: first the page itself, then its pictures. Runs in the task
// "tWBEventLoop".
//
//     const int number = m_loader.start({.url = url});
//     if (const auto outcome = message.get(PAGE_FETCHED); outcome && outcome->number == number) ...
//
// Starting a load cancels the previous one. Its outcome may already have been sent, so compare the number.
#pragma once

#include <atomic>

#include "application/browser/deck/readDeck.h"
#include "application/browser/load/credentialsScreen.h"
#include "application/browser/load/logins.h"
#include "application/browser/page/pageState.h"
#include "core/messages/messageKind.h"
#include "core/messages/taskMessage.h"

struct PageRequest {
    std::string url;
    std::string postFields;  // the body of a POST
    bool isPost = false;
    // True if the user has opened the page, or if it is the idle page: the phone then prompts the user if a server
    // requires a login. False if the page was pushed, or if a page that the user has not opened leads to it: the phone
    // then never prompts the user. It still sends a login that it has for the server, but not with a POST.
    bool actsForUser = true;
    // Returns whether the phone may follow a redirect to this URL; nullptr allows all.
    bool (*isRedirectAllowed)(const std::string& url) = nullptr;

    // Returns true for a form that the user has not submitted: it is sent without the user's login for the server.
    bool isAnonymous() const { return isPost && !actsForUser; }
};

struct PageOutcome {
    enum class Result {
        page,
        noServer,        // no response
        badStatus,       // see httpStatus; 3xx if a redirect was not followed
        noWml,           // not a page that the phone can parse; see `fault`
        stopped,         // by stop()
        loginCancelled,  // the user or stop() has cancelled the login prompt
    };

    int number = 0;
    Result result = Result::noServer;
    std::shared_ptr<const FetchedPage> page = {};
    int httpStatus = 0;  // 0 if there was no complete response, or the login was cancelled
    WmlFault fault = WmlFault::none;
    // Set if the response requests the snake game. The browser starts the game as soon as a load ends with `noWml`,
    // which may be this load.
    std::optional<SnakeSettings> game = {};
};
inline constexpr MessageKind<PageOutcome> PAGE_FETCHED{1002};  // to "tWBMonitor"

class PageLoader {
public:
    PageLoader() = default;
    ~PageLoader();

    // Starts the task. While the user is prompted for a login, the task requests the page without one at this interval,
    // in case the server no longer requires it. It does not do so for a POST.
    void init(std::chrono::milliseconds retryInterval = 40s);

    // --- For the task "tWBMonitor" ---
    int start(PageRequest request);  // returns the number that PAGE_FETCHED will have
    void stop();          // stops the load. If only pictures are missing, the outcome is the page without them.
    void skipPictures();  // stops loading pictures, but still waits for the page
    void cancel();        // stops the load without sending an outcome

    void clearLogins();  // also clears the login in the settings; thread-safe

private:
    struct Job {
        int number = 0;
        PageRequest request;
        Deadline deadline = Deadline::never();
        std::string authOrigin = {};  // the server or proxy (see Logins) that currently requires a login; empty if none
        std::string realm = {};       // the name that authOrigin has given to the protected area
        HttpCredentials login = {};   // the login that is sent to authOrigin
    };
    struct TypedLogin {
        int number = 0;
        HttpCredentials login;
    };
    static constexpr MessageKind<Job> FETCH_PAGE{1001};
    static constexpr MessageKind<TypedLogin> LOGIN_TYPED{1002};
    static constexpr MessageKind<> CLEAR_LOGINS{1003};
    static constexpr MessageKind<> CANCEL_LOGIN_PROMPT{1004};

    int serve();
    bool handle(const TaskMessage& message);
    void startLoad(Job job);
    void fetch(Job job);
    void finish(Job& job, CHTTPResponse& response);
    void fetchPictures(const Job& job, const std::shared_ptr<FetchedPage>& page);
    // request() follows redirects, and stores the final URL in `pageRequest`. Both return false if there is no complete
    // response.
    bool request(const Job& job, PageRequest& pageRequest, CHTTPResponse& response);
    bool requestOnce(const Job& job, const PageRequest& pageRequest, CHTTPResponse& response);
    void setProxyAndLogins(const Job& job, const PageRequest& pageRequest, const std::string& url);
    HttpCredentials loginFor(const Job& job, const std::string& authOrigin) const;
    void handleChallenge(Job job, const CHTTPResponse& response);
    void handleTypedLogin(const TypedLogin& typed);
    Deadline retryWithoutLogin();
    void report(PageOutcome outcome);

    bool isAwaited(int number) const { return m_awaitedLoad == number; }
    bool isStopped(int number) const { return m_stoppedLoad == number; }
    bool isCancelled(const Job& job) const;

    int m_task = 0;
    // These are numbers of loads, as returned by start().
    std::atomic<int> m_awaitedLoad{0};          // the load whose outcome is to be sent; 0 if none
    std::atomic<int> m_stoppedLoad{0};          // the last load for which stop() was called
    std::atomic<int> m_loadWithoutPictures{0};  // the last load for which skipPictures() was called
    std::atomic<int> m_loadWithPage{0};         // the last load whose page has arrived; its pictures may be missing
    int m_lastNumber = 0;

    CHTTPInterface m_client;
    std::string m_proxy;  // for the current request; empty if none
    Logins m_logins{BROWSER_LOGIN};
    CredentialsScreen m_screen;
    std::optional<Job> m_jobAwaitingLogin;  // the load that waits until the user has entered a login
    std::chrono::milliseconds m_retryInterval{};
    Deadline m_nextRetry = Deadline::never();
};
