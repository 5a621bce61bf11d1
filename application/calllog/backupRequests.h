// Asks for a backup of the user's data after changes of the call log: after each one, or, if CLBACKUPTIMESTAT is 1,
// once in CLBACKUPTIME minutes. Nothing is asked for without a backup server, if LOGBACKUP is 0, or on a 5310. Only for
// the task "tCallLog".
#pragma once

#include "core/messages/to/callLog.h"
#include "core/timers/messageTimer.h"

// To "tCallLog": the timer of BackupRequests has ended. Call requestPending().
inline constexpr MessageKind<> CALL_LOG_BACKUP_DUE{mtLOGBACKUP, stLOGTIMEROVER};

class BackupRequests {
public:
    void markChanged();     // call it after each change: asks for a backup at once, or starts the timer
    void requestNow();      // asks for a backup at once, even if nothing has changed
    void requestPending();  // asks for a backup at once if a change waits for the timer
    void startTimer();      // for START_CALL_LOG_BACKUP_TIMER: a change may have come before there was a backup server

private:
    MessageTimer m_timer;
    bool m_pending = false;  // a change waits for the timer
};
