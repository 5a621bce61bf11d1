// Fetches one page at a time for the browser: its octets, then its pictures, in the task "tWBEventLoop".
//
//     const int number = m_loader.start({.url = url});
//     if (const auto outcome = message.get(PAGE_FETCHED); outcome && outcome->number == number) ...
//
// Whoever starts a load gives up the one before it: that one's outcome is never sent.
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
    std::string postFields;  // as octets of the request
    bool isPost = false;
    bool isWanted = true;  // by the user. Else he is not asked for a login, and no form goes in his name
    bool (*mayBeSentTo)(const std::string& url) = nullptr;  // by a redirect; null: anywhere

    bool isAnonymous() const { return isPost && !isWanted; }
};

struct PageOutcome {
    enum class End { page, noServer, badStatus, noWml, stopped, loginCancelled };

    int number = 0;
    End end = End::noServer;
    std::shared_ptr<const FetchedPage> page = {};
    int httpStatus = 0;
    WmlFault fault = WmlFault::none;
    std::optional<SnakeSettings> game = {};
};
inline constexpr MessageKind<PageOutcome> PAGE_FETCHED{1002};  // to "tWBMonitor"

class PageLoader {
public:
    PageLoader() = default;
    ~PageLoader();

    // Starts the task. While the user is asked for a login, it looks that often whether the server still wants one.
    void begin(std::chrono::milliseconds betweenLooks = 40s);

    // For the browser's own task.
    int start(PageRequest request);
    void stop();          // shows the page without the pictures that are missing; before that there is none
    void skipPictures();  // shows the page as soon as it has come
    void cancel();        // nobody waits for it any more

    void forgetLogins();  // from any task

private:
    struct Job {
        int number = 0;
        PageRequest request;
        Deadline end = Deadline::never();  // of the whole load
        HttpCredentials tried = {};        // for the server, or the proxy, that asks now
        std::string asker = {};
        std::string realm = {};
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
    bool take(const TaskMessage& message);
    void beginLoad(Job job);
    void fetch(Job job);
    void finish(Job& job, CHTTPResponse& response);
    void fetchPictures(const Job& job, const std::shared_ptr<FetchedPage>& page);
    bool request(const Job& job, PageRequest& wanted, CHTTPResponse& response);  // then is that which was answered
    bool requestOnce(const Job& job, const PageRequest& wanted, CHTTPResponse& response);
    void chooseWay(const Job& job, const PageRequest& wanted, const std::string& url);
    HttpCredentials loginFor(const Job& job, const std::string& asker) const;
    void answerChallenge(Job job, const CHTTPResponse& response);
    void takeTyped(const Typed& typed);
    Deadline lookWhetherStillAsked();  // for a login that the user has yet to type
    void report(PageOutcome outcome);

    bool isWanted(int number) const { return m_wanted == number; }
    bool isStopped(int number) const { return m_stopped == number; }
    bool isGivenUp(const Job& job) const;

    int m_task = 0;
    std::atomic<int> m_wanted{0};   // the number of the load that somebody waits for
    std::atomic<int> m_stopped{0};  // and of the last one that was stopped
    std::atomic<int> m_hurried{0};  // that is to show without the pictures that are missing
    std::atomic<int> m_arrived{0};  // of which only pictures are missing
    int m_lastNumber = 0;

    CHTTPInterface m_client;
    std::string m_proxy;  // for the request under way; empty: none
    Logins m_logins{BROWSER_LOGIN};
    CredentialsScreen m_screen;
    std::optional<Job> m_waiting;  // for the user to say who he is
    std::chrono::milliseconds m_betweenLooks{};
    Deadline m_nextLook = Deadline::never();
};
