// When the call log asks for a backup: at each change, or with CLBACKUPTIMESTAT once in CLBACKUPTIME minutes.
#pragma once

#include "core/messages/to/callLog.h"
#include "core/timers/messageTimer.h"

inline constexpr MessageKind<> CALL_LOG_BACKUP_DUE{mtLOGBACKUP, stLOGTIMEROVER};  // to "tCallLog", by the timer of:

// Only for that task.
class BackupRequests {
public:
    void noteChange();
    void requestNow();
    void startTimer();  // unless it runs
    void flush();       // what has waited for the timer

private:
    MessageTimer m_timer;
    bool m_pending = false;
};
