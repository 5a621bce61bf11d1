// Says which server is to be told next where the phone is, and when. It has no clock: the caller brings the time.
//
// A server that is away is tried every 40 seconds. A server that refuses, or does not seem to understand, is told again
// after 40 seconds, since that may have been a slip, and then a few more times every 20 minutes. A server that has
// accepted is told again only after renew(), and then once, even if it refuses.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/tasks/deadline.h"

class Subscriptions {
public:
    using Time = Deadline::Clock::time_point;
    enum class Result {
        accepted,  // status 200 with a document, or 204
        refused,   // any other answer with a document
        unknown,   // any other answer without a document: the server may not have understood
        away,      // no answer, or the server says that it cannot serve now
    };

    // Replaces the servers, which are all due at once. Of more than 30, only the first 30 count.
    void start(std::vector<std::string> servers, Time now);
    void renew(const std::string& server);  // this server is due again at once; empty: all of them

    std::optional<std::string> takeDue(Time now);  // the server to be told now, if any. The caller then calls record()
    // Takes the result for the server of the last takeDue(). False: it is the same as that server's last one.
    bool record(Result result, Time now);
    Time next() const;  // when to call takeDue() again. Time::max(): not before start() or renew()

private:
    struct Server {
        Time due() const { return isToRenew ? Time::min() : nextTry; }

        std::string url;
        Time nextTry;
        int tries = 0;
        std::optional<Result> last;
        bool isToRenew = false;
    };

    std::vector<Server> m_servers;
    size_t m_asked = 0;             // the server of the last takeDue()
    Time m_restEnds = Time::min();  // until then no server is told: the end of a short pause after each answer
};
