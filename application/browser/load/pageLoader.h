// Fetches the pages for the browser, one at a time: first the page itself, then its pictures. The work is done in the
// task "tWBEventLoop".
//
//     const int number = m_loader.start({.url = url});
//     if (const auto outcome = message.get(PAGE_FETCHED); outcome && outcome->number == number) ...
//
// Starting a load cancels the load before it. An outcome that was sent before may still come, so compare the number.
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
    // True: the user has opened the page, or it is the idle page. If a server asks for a login, the phone asks the
    // user. False: a server has pushed the page, or a page that the user has not opened leads to it. The user is asked
    // nothing. The server still gets a login that the phone has for it, but not with a POST.
    bool actsForUser = true;
    // Whether the phone may follow a redirect to this address; null: it may follow all.
    bool (*mayBeSentTo)(const std::string& url) = nullptr;

    // True: no login of the user may be sent to the server, since this is a form that the user has not sent.
    bool isAnonymous() const { return isPost && !actsForUser; }
};

struct PageOutcome {
    enum class End {
        page,
        noServer,        // no answer
        badStatus,       // see httpStatus; 3xx: a redirect that was not followed
        noWml,           // the answer is no page that the phone can read; see fault
        stopped,         // by stop()
        loginCancelled,  // the user or stop() has cancelled the question for a login
    };

    int number = 0;
    End end = End::noServer;
    std::shared_ptr<const FetchedPage> page = {};
    int httpStatus = 0;  // 0: no whole answer has come, or the user has cancelled the login
    WmlFault fault = WmlFault::none;
    // The answer asks for the game. From now on, a load that ends with `noWml` may start it, even this one.
    std::optional<SnakeSettings> game = {};
};
inline constexpr MessageKind<PageOutcome> PAGE_FETCHED{1002};  // to "tWBMonitor"

class PageLoader {
public:
    PageLoader() = default;
    ~PageLoader();

    // Starts the task. While the user is asked for a login, the task checks at this interval whether the server still
    // wants one. It does not check if the request is a POST.
    void init(std::chrono::milliseconds betweenChecks = 40s);

    // --- For the task "tWBMonitor" ---
    int start(PageRequest request);  // returns the number that PAGE_FETCHED will have
    void stop();          // ends the load now. If only pictures are missing, the outcome is the page without them.
    void skipPictures();  // does not wait for pictures, but still for the page
    void cancel();        // ends the load; no outcome is sent

    void clearLogins();  // also the one that the settings hold; any task may call

private:
    struct Job {
        int number = 0;
        PageRequest request;
        Deadline end = Deadline::never();  // of the whole load
        std::string asker = {};            // the server or proxy that asks for a login now; empty: none
        std::string realm = {};            // what the asker calls the protected area
        HttpCredentials tried = {};        // the login that the asker gets
    };
    struct Typed {
        int number = 0;
        HttpCredentials login;
    };
    static constexpr MessageKind<Job> FETCH_PAGE{1001};
    static constexpr MessageKind<Typed> LOGIN_TYPED{1002};
    static constexpr MessageKind<> FORGET_LOGINS{1003};
    static constexpr MessageKind<> STOP_ASKING{1004};

    int serve();
    bool handle(const TaskMessage& message);
    void beginLoad(Job job);
    void fetch(Job job);
    void finish(Job& job, CHTTPResponse& response);
    void fetchPictures(const Job& job, const std::shared_ptr<FetchedPage>& page);
    // request() follows redirects, and leaves the last address in `wanted`. Both return false if no whole answer has
    // come.
    bool request(const Job& job, PageRequest& wanted, CHTTPResponse& response);
    bool requestOnce(const Job& job, const PageRequest& wanted, CHTTPResponse& response);
    void chooseWay(const Job& job, const PageRequest& wanted, const std::string& url);
    HttpCredentials loginFor(const Job& job, const std::string& asker) const;
    void answerChallenge(Job job, const CHTTPResponse& response);
    void handleTypedLogin(const Typed& typed);
    Deadline checkWhetherStillAsked();
    void report(PageOutcome outcome);

    bool isAwaited(int number) const { return m_awaited == number; }
    bool isStopped(int number) const { return m_stopped == number; }
    bool isGivenUp(const Job& job) const;

    int m_task = 0;
    // The numbers of loads:
    std::atomic<int> m_awaited{0};  // the load whose outcome is to be sent; 0: none
    std::atomic<int> m_stopped{0};  // the last load for which stop() was called
    std::atomic<int> m_hurried{0};  // the last load for which skipPictures() was called
    std::atomic<int> m_arrived{0};  // the last load whose page has come; its pictures may be missing
    int m_lastNumber = 0;

    CHTTPInterface m_client;
    std::string m_proxy;  // of the present request; empty: none
    Logins m_logins{BROWSER_LOGIN};
    CredentialsScreen m_screen;
    std::optional<Job> m_waiting;  // the load that waits until the user has typed a login
    std::chrono::milliseconds m_betweenChecks{};
    Deadline m_nextCheck = Deadline::never();
};
