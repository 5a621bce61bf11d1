/*
 * Runs the loop that passes messages to CIdleTimer and has it check its timeouts every ten
 * seconds, until the task is told to stop and its queue is deleted.
 */
#include "application/uimgr/idleTimerTask.h"

#include "application/uimgr/services/idleTimer.h"
#include "core/messages/inbox.h"

int tIDLETimer() {
    CIdleTimer& timer = *CIdleTimer::getInstance();
    const auto handle = [&](const TaskMessage& message) { return timer.handle(message, CIdleTimer::Clock::now()); };
    const auto checkTimeouts = [&] {
        timer.checkTimeouts(CIdleTimer::Clock::now());
        return Deadline::in(std::chrono::seconds(10));  // sufficient, since all idle times are in minutes
    };
    Inbox inbox(TASK_IDLETIMER);
    inbox.serve({.handle = handle, .runTimers = checkTimeouts});
    inbox.deleteQueue("tIDLETimer");
    return 0;
}
