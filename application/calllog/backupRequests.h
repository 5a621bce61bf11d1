// Requests a backup of the user's data when the call log has changed: after each change or, if CLBACKUPTIMESTAT is 1,
// within CLBACKUPTIME minutes. Does nothing without a backup server, if LOGBACKUP is 0, or on a 5310. Only for the
// task "tCallLog".
#pragma once

#include "core/messages/to/callLog.h"
#include "core/timers/messageTimer.h"

// To "tCallLog": the timer of BackupRequests has expired. Call requestPending().
inline constexpr MessageKind<> CALL_LOG_BACKUP_DUE{mtLOGBACKUP, stLOGTIMEROVER};

class BackupRequests {
public:
    void markChanged();     // call after each change: requests a backup now, or starts the timer
    void requestNow();      // requests a backup even if nothing has changed
    void requestPending();  // requests a backup now if a change is waiting for the timer
    // For START_CALL_LOG_BACKUP_TIMER: there may be changes from before there was a backup server.
    void startTimer();

private:
    MessageTimer m_timer;
    bool m_pending = false;  // a change is waiting for the timer
};
