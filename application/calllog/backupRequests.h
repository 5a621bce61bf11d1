// Asks for a backup of the user's data after changes of the call log: after each one, or, if CLBACKUPTIMESTAT is 1,
// once in CLBACKUPTIME minutes. Only for the task "tCallLog".
#pragma once

#include "core/messages/to/callLog.h"
#include "core/timers/messageTimer.h"

// To "tCallLog": the timer of BackupRequests has ended.
inline constexpr MessageKind<> CALL_LOG_BACKUP_DUE{mtLOGBACKUP, stLOGTIMEROVER};

class BackupRequests {
public:
    void noteChange();
    void requestNow();
    void startTimer();      // does nothing while the timer runs
    void requestPending();  // does not wait for the timer; does nothing when there was no change

private:
    MessageTimer m_timer;
    bool m_pending = false;  // a change waits for the timer
};
