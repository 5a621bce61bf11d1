// Schedules the subscriptions of the phone to its servers. It has no clock: the caller passes the current time.
//
// If a server is not available, the phone retries every 40 seconds. If a server rejects the subscription, or its
// response is unclear, the phone retries after 40 seconds, in case of a temporary error, and then a few more times
// every 20 minutes. After success, the phone subscribes again only after renew(), and then only once, even if rejected.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/tasks/deadline.h"

class Subscriptions {
public:
    using Time = Deadline::Clock::time_point;
    enum class Result {
        accepted,     // status 200 with a document, or 204
        refused,      // any other response with a document
        unknown,      // any other response without a document: possibly not from a subscription service
        unavailable,  // no response, or the server reports that it is temporarily unavailable
    };

    // Replaces the servers, which are then all due. Only the first 30 are used.
    void start(std::vector<std::string> servers, Time now);
    void renew(const std::string& server);  // makes this server due again, or all if empty

    // Returns a server that is due, if any. The caller then subscribes to it, and calls record().
    std::optional<std::string> takeDue(Time now);
    // Stores the result for the server from takeDue(). Returns false if it is the same as the previous one.
    bool record(Result result, Time now);
    Time next() const;  // when to call takeDue() again. Time::max() if not before start() or renew()

private:
    struct Server {
        Time due() const { return needsRenewal ? Time::min() : nextTry; }

        std::string url;
        Time nextTry;
        int tries = 0;
        std::optional<Result> last;
        bool needsRenewal = false;
    };

    std::vector<Server> m_servers;
    size_t m_current = 0;           // the server from the last takeDue()
    Time m_pauseEnd = Time::min();  // the end of the short pause after each attempt
};
