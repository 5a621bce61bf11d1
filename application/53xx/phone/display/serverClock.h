// The time of day as the call server has last told it. The clock runs on by itself until the server tells the time
// again.
//
// The server tells its local time and no zone. A time_t here is that local time, counted as if it were UTC.
#pragma once

#include <atomic>
#include <ctime>
#include <optional>
#include <string>

#include "core/messages/to/callLog.h"
#include "platform/octets/octetReader.h"

// Reads hour, minute, second, day, month and year of this century. Nothing for a time that does not exist.
std::optional<std::time_t> readServerTime(OctetReader& octets);
CallTime callTimeOf(std::time_t time, uint16_t format);  // `format`: ServerClock::format()

class ServerClock {
public:
    // --- From any task, without a lock ---
    std::optional<std::time_t> GetServerTime() const;  // nothing until the server has told the time
    // How the server wants times to be written: 12 or 24 hours, and the order of the date. CallTime::format lists the
    // bits. 0 until the server has told the time.
    uint16_t format() const { return m_format; }
    CallTime now() const;                   // its text is blank until the server has told the time
    std::string formatDisplayTime() const;  // for logs: "Jul  5 09:03:07", or a fixed text until the time is known

    // --- The caller holds the lock "Dsem" ---
    void DcpE0msg(OctetView element);  // the server tells the time. Also sets the phone's own clock if that is wrong
    // Call it every second: it shows each new minute in the top line, and tells the call log of each new day.
    void timeOfDayTick();
    void SendDateTimeToTopLine();  // shows the time now; nothing happens while it is unknown
    void SendDateTimeToCallLog();  // tells the call log the date and the format, unless the time is unknown
    void reset();                  // the time counts as unknown until a server tells it again

private:
    void setTOD(std::time_t time);

    std::atomic<int64_t> m_aheadOfSteadyClock{0};  // milliseconds
    std::atomic<uint16_t> m_format{0};
    std::time_t m_shown = 0;         // the time in the top line
    std::time_t m_dayOfCallLog = 0;  // the day that the call log was last told, counted from the epoch
    bool m_phoneClockIsSet = false;  // by this object, at least once since the phone's start
};

ServerClock& serverClock();
