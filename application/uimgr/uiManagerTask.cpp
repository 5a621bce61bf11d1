#include "application/uimgr/uiManagerTask.h"

#include "application/uimgr/keyScan.h"
#include "application/uimgr/neighbours.h"
#include "application/uimgr/uiManager.h"
#include "core/eventLog.h"
#include "core/taskNumbers.h"
#include "platform/taskLib.h"

namespace {

int ticksUntil(UiManager::Clock::time_point time) {
    const auto left = std::chrono::ceil<std::chrono::milliseconds>(time - UiManager::Clock::now()).count();
    return left <= 0 ? NO_WAIT : static_cast<int>(left * sysClkRateGet() / 1000 + 1);
}

}  // namespace

int tUIMgr() {
    const int queue = getTaskMsgQId(TASK_UIMGR);
    UiManager manager;
    int keyScan = 0;
    for (;;) {
        UiManagerMessage message;
        const int length = msgQReceive(queue, message.buffer(), message.CAPACITY, ticksUntil(manager.nextTime()));
        if (length < 0 && logMsgQReceiveFailure(queue) == 0)
            break;
        if (length > 0) {
            message.setLength(length);
            const TaskMsgHeader header = message.header();
            if (header.nType == mtSHUTDOWN)
                break;
            if (header.nType == mtGREETING) {
                answerGreeting(header, queue);
            } else if (header.nType == mtSYSINIT) {
                if (keyScan == 0) {
                    alerterInit();
                    keyScan = startKeyScan();
                }
                answerSystemInit(header);
            } else {
                manager.take(message);
            }
        }
        manager.checkTime(UiManager::Clock::now());
    }
    taskDelete(keyScan);
    taskJoin(keyScan, sysClkRateGet());
    if (msgQDelete(queue) != 0)
        logEvent("Failed to delete msg queue for tUIMgr", 3, queue);
    return 0;
}
