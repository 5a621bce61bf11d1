#include "application/uimgr/idleTimerTask.h"

#include "application/uimgr/services/CIdleTimer.h"
#include "core/eventLog.h"
#include "core/taskNumbers.h"
#include "platform/taskLib.h"

int tIDLETimer() {
    constexpr int SECONDS_BETWEEN_LOOKS = 10;  // all its times are minutes
    const int queue = getTaskMsgQId(TASK_IDLETIMER);
    CIdleTimer& timer = *CIdleTimer::getInstance();
    for (;;) {
        TaskMsgHeader message;
        if (msgQReceive(queue, &message, sizeof message, SECONDS_BETWEEN_LOOKS * sysClkRateGet()) < 0) {
            if (logMsgQReceiveFailure(queue) == 0)
                break;
            timer.checkTime(CIdleTimer::Clock::now());
        } else if (message.nType == mtSYSINIT) {
            answerSystemInit(message);
        } else if (message.nType == mtGREETING) {
            answerGreeting(message, queue);
        } else if (message.nType == mtSHUTDOWN) {
            break;
        } else {
            timer.take(message, CIdleTimer::Clock::now());
        }
    }
    if (msgQDelete(queue) != 0)
        logEvent("Failed to delete msg queue for tIDLETimer", 3, queue);
    return 0;
}
