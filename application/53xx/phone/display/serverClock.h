// The time of day as the call server has last told it, running on by itself.
#pragma once

#include <atomic>
#include <ctime>
#include <optional>
#include <string>

#include "core/messages/to/callLog.h"
#include "platform/octets/octetReader.h"

// Hour, minute, second, day, month and year of this century. Nothing for a time that no clock shows.
std::optional<std::time_t> readServerTime(OctetReader& octets);
CallTime callTimeOf(std::time_t time, uint16_t format);

class ServerClock {
public:
    // --- From any task, without a lock ---
    std::optional<std::time_t> GetServerTime() const;  // nothing before the server has told it
    uint16_t format() const { return m_format; }
    CallTime now() const;                   // blanks, likewise
    std::string formatDisplayTime() const;  // for logs: "Jul  5 09:03:07"

    // --- Under "Dsem" ---
    void DcpE0msg(OctetView element);
    void timeOfDayTick();
    void SendDateTimeToTopLine();
    void SendDateTimeToCallLog();
    void forget();

private:
    void setTOD(std::time_t time);

    std::atomic<int64_t> m_aheadOfSteadyClock{0};  // milliseconds
    std::atomic<uint16_t> m_format{0};
    std::time_t m_shown = 0;         // in the top line
    std::time_t m_dayOfCallLog = 0;  // counted from the epoch
    bool m_phoneClockIsSet = false;
};

ServerClock& serverClock();
