// Which server is to be told next where the phone is, and when. It has no clock: whoever owns it brings the time.
//
// One that is away is told within a minute of its return. One that does not understand is told again soon, since that
// may have been a slip, then every 20 minutes, but not for ever.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/tasks/deadline.h"

class Subscriptions {
public:
    using Time = Deadline::Clock::time_point;
    enum class Result { accepted, refused, unknown, away };

    void begin(std::vector<std::string> servers, Time now);  // in place of those before
    void renew(const std::string& server);                   // empty: with all

    std::optional<std::string> takeDue(Time now);  // the server to be told now; its result is then noted
    bool note(Result result, Time now);            // whether it is another than the last one
    Time next() const;                             // Time::max(): nobody is to be told any more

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
    size_t m_asked = 0;
    Time m_restEnds = Time::min();
};
