// The time of day from the call server. The clock continues on its own until the server sends the time again.
//
// The server sends its local time without a time zone. A time_t here is that local time, as if it were UTC.
#pragma once

#include <atomic>
#include <ctime>
#include <optional>
#include <string>

#include "core/messages/to/callLog.h"
#include "platform/octets/octetReader.h"

// Reads hour, minute, second, day, month and two-digit year. Returns std::nullopt for an invalid time.
std::optional<std::time_t> readServerTime(OctetReader& octets);
CallTime callTimeOf(std::time_t time, uint16_t format);  // `format`: ServerClock::format()

class ServerClock {
public:
    // --- Thread-safe, without a lock ---
    std::optional<std::time_t> GetServerTime() const;  // std::nullopt until the server has sent the time
    // How the server wants times to be written: 12 or 24 hours, and the order of the date. CallTime::format lists the
    // bits. 0 until the server has sent the time.
    uint16_t format() const { return m_format; }
    CallTime now() const;                   // its text is blank until the server has sent the time
    std::string formatDisplayTime() const;  // for logs: "Jul  5 09:03:07", or UNKNOWN_LOG_TIME

    // --- The caller holds the lock "Dsem" ---
    void DcpE0msg(OctetView element);  // handles the time from the server. Also corrects the phone's system clock
    // Call every second: updates the top line every minute, and notifies the call log of a new day.
    void timeOfDayTick();
    void SendDateTimeToTopLine();  // does nothing while the time is unknown
    // Notifies the call log, which redraws its dates, and stores the format. Does nothing while the time is unknown.
    void SendDateTimeToCallLog();
    void reset();  // the time is unknown until a server sends it again

private:
    void setTOD(std::time_t time);

    std::atomic<int64_t> m_offsetFromSteadyClock{0};  // of the server's time, in milliseconds
    std::atomic<uint16_t> m_format{0};
    std::time_t m_shown = 0;         // the time in the top line
    std::time_t m_dayOfCallLog = 0;  // the last day sent to the call log, in days since the epoch
    bool m_phoneClockIsSet = false;  // at least once since startup
};

ServerClock& serverClock();
