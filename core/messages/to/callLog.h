// Messages to "tCallLog". It also gets those of application.h.
#pragma once

#include <cstdint>
#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class CallKind { missed, answered, outgoing };

// Date and time in the form that the call server has chosen.
struct CallTime {
    // Bit 0: the time has 24 hours. Bit 7: the time is known. Bits 2 and 3 tell what comes first in the date: with both
    // the year, with bit 2 alone the day, otherwise the month.
    uint16_t format = 0;
    std::u16string text;  // 16 characters: "14:05    3/03/27" or " 2:05pm  3/03/27"; blanks if the time is unknown
};

struct CallMarks {
    bool forwarded = false;  // the call server has sent the call elsewhere
    bool talkPath = false;   // the two parties could speak with each other
    // The user calls a missed caller back: if the two can speak, that caller's missed calls leave the log.
    bool autoDelete = false;
    bool pickedUp = false;       // somebody has answered the call at another phone
    bool privateNumber = false;  // the number has a PIN: the log neither shows nor stores it
};

struct CallLogEntryMsg {
    CallKind kind = CallKind::missed;
    std::u16string name;
    std::u16string number;
    CallTime time;
    std::u16string durationText;  // of a call at this phone, for example "   0:42"
    uint32_t duration = 0;        // of a call that the server reports, in seconds
    bool bridged = false;         // a call on another extension's line, whose button has bridgedLabel
    std::u16string bridgedLabel;
    CallMarks marks;
    bool lastLogEntry = false;  // the last OFFLINE_CALL_LOG_ENTRY after a login
};
inline constexpr MessageKind<CallLogEntryMsg> CALL_LOG_ENTRY{mtCALLLOGENTRY};
// After a login: a call that came while the user was logged off. The log adds these calls only when the entry with
// `lastLogEntry` has come, and with a backup server only after CALL_LOG_RESTORED.
inline constexpr MessageKind<CallLogEntryMsg> OFFLINE_CALL_LOG_ENTRY{mtOFFLINEENTRY};
// A user logs in or off: prepares the log for OFFLINE_CALL_LOG_ENTRY.
inline constexpr MessageKind<> EXPECT_OFFLINE_CALLS{mtJOURNAL};
// Today's date, or its form, has changed: redraws the log, which takes both from serverClock().
inline constexpr MessageKind<CallTime> CALL_LOG_DATE{mtDATETIME, stNEWDAY};
inline constexpr MessageKind<> REDIAL{mtREDIAL};  // dials the last number, or opens the list of dialled numbers
inline constexpr MessageKind<> BACK_UP_CALL_LOG{mtLOGBACKUP, stBACKUPNOW};  // backs up changes that still wait for it

// Another task has changed the call log: shows the number of missed calls anew.
inline constexpr MessageKind<> CALL_LOG_CHANGED{mtLOGBACKUP, stLOGCHANGED};

// "tBackupRestore" sends these.
inline constexpr MessageKind<> CALL_LOG_RESTORED{mtJOURNAL, stLOGRESTORED};  // a restore has ended, or has failed
// Starts a timer of CLBACKUPTIME minutes, unless it runs already. Its end does the same as BACK_UP_CALL_LOG.
inline constexpr MessageKind<> START_CALL_LOG_BACKUP_TIMER{mtLOGBACKUP, stLOGTIMERSTART};
