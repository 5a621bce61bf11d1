// Messages to "tCallLog", besides those of every application.
#pragma once

#include <cstdint>
#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class CallKind { missed, answered, outgoing };

// As the server wants date and time to be shown.
struct CallTime {
    uint16_t format = 0;  // bit 0: 24 hours; bit 2: the day first, with bit 3 the year; bit 7: the time is known
    std::u16string text;  // 16 places: "14:05    3/03/27" or " 2:05pm  3/03/27"
};

struct CallMarks {
    bool forwarded = false;
    bool talkPath = false;  // the parties have been connected
    bool autoDelete = false;
    bool pickedUp = false;
    bool privateNumber = false;
};

struct CallLogEntryMsg {
    CallKind kind = CallKind::missed;
    std::u16string name;
    std::u16string number;
    CallTime time;
    std::u16string durationText;  // of a call at this phone: "   0:42"
    uint32_t duration = 0;        // of one that the server reports
    bool bridged = false;
    std::u16string bridgedLabel;
    CallMarks marks;
    bool lastLogEntry = false;  // of those from the time before the login
};
inline constexpr MessageKind<CallLogEntryMsg> CALL_LOG_ENTRY{mtCALLLOGENTRY};
inline constexpr MessageKind<CallLogEntryMsg> OFFLINE_CALL_LOG_ENTRY{mtOFFLINEENTRY};
inline constexpr MessageKind<> CALL_LOG_JOURNAL{mtJOURNAL};  // the user logs off, and the server keeps his log
inline constexpr MessageKind<CallTime> CALL_LOG_DATE{mtDATETIME, stNEWDAY};
inline constexpr MessageKind<> REDIAL{mtREDIAL};
inline constexpr MessageKind<> BACK_UP_CALL_LOG{mtLOGBACKUP, stBACKUPNOW};  // the registration is about to end

inline constexpr MessageKind<> CALL_LOG_CHANGED{mtLOGBACKUP, stLOGCHANGED};  // by another task; Restore sends it

// From backup and restore.
inline constexpr MessageKind<> CALL_LOG_RESTORED{mtJOURNAL, stLOGRESTORED};  // the server's entries may be added now
inline constexpr MessageKind<> START_CALL_LOG_BACKUP_TIMER{mtLOGBACKUP, stLOGTIMERSTART};
