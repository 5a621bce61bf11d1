// Messages to "tCallLog". It also gets those in application.h.
#pragma once

#include <cstdint>
#include <string>

#include "core/messages/messageKind.h"
#include "core/messages/messages.h"

enum class CallKind { missed, answered, outgoing };

// Date and time in the call server's format.
struct CallTime {
    // Bit 0: 24-hour time. Bit 7: the time is known. Bits 2 and 3: the date begins with the year if both are set, with
    // the day if only bit 2 is set, otherwise with the month.
    uint16_t format = 0;
    std::u16string text;  // 16 characters: "14:05    3/03/27" or " 2:05pm  3/03/27"; blanks if the time is unknown
};

struct CallFlags {
    bool forwarded = false;  // by the call server
    bool talkPath = false;   // the call was connected
    // The user returns a missed call: once connected, all missed calls of that caller are removed from the log.
    bool autoDelete = false;
    bool pickedUp = false;       // answered at another phone
    bool privateNumber = false;  // the number contains a PIN: the log neither shows nor stores it
};

struct CallLogEntryMsg {
    CallKind kind = CallKind::missed;
    std::u16string name;
    std::u16string number;
    CallTime time;
    std::u16string durationText;  // of a call at this phone, from its CallTimer, such as "   0:42"
    uint32_t duration = 0;        // of a call that the server reports, in seconds
    bool bridged = false;         // a call on another extension's line; bridgedLabel is the label of its button
    std::u16string bridgedLabel;
    CallFlags flags;
    bool lastLogEntry = false;  // the last OFFLINE_CALL_LOG_ENTRY after a login
};
inline constexpr MessageKind<CallLogEntryMsg> CALL_LOG_ENTRY{mtCALLLOGENTRY};
// After a login: a call that arrived while the user was logged off. The log adds these calls only after the entry with
// `lastLogEntry` and, with a backup server, after CALL_LOG_RESTORED.
inline constexpr MessageKind<CallLogEntryMsg> OFFLINE_CALL_LOG_ENTRY{mtOFFLINEENTRY};
// A user logs in or off: prepares the log for OFFLINE_CALL_LOG_ENTRY.
inline constexpr MessageKind<> EXPECT_OFFLINE_CALLS{mtJOURNAL};
// The date or its format has changed: redraws the log, which gets both from serverClock().
inline constexpr MessageKind<> CALL_LOG_DATE{mtDATETIME, stNEWDAY};
inline constexpr MessageKind<> REDIAL{mtREDIAL};  // dials the last number, or opens the list of dialled numbers
inline constexpr MessageKind<> BACK_UP_CALL_LOG{mtLOGBACKUP, stBACKUPNOW};  // backs up pending changes now

// Another task has changed the call log: updates the number of missed calls on the display.
inline constexpr MessageKind<> CALL_LOG_CHANGED{mtLOGBACKUP, stLOGCHANGED};

// "tBackupRestore" sends these.
inline constexpr MessageKind<> CALL_LOG_RESTORED{mtJOURNAL, stLOGRESTORED};  // a restore has ended, or has failed
// Starts a timer of CLBACKUPTIME minutes unless it is already running. When it expires, it acts like BACK_UP_CALL_LOG.
inline constexpr MessageKind<> START_CALL_LOG_BACKUP_TIMER{mtLOGBACKUP, stLOGTIMERSTART};
