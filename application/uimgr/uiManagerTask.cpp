#include "application/uimgr/uiManagerTask.h"

#include "application/uimgr/keyScan.h"
#include "application/uimgr/neighbours.h"
#include "application/uimgr/services/ticksUntil.h"
#include "application/uimgr/uiManager.h"
#include "core/eventLog.h"
#include "core/taskNumbers.h"
#include "platform/taskLib.h"

namespace {

// The task "tKeyScan", for as long as somebody takes its keys.
class KeyScanTask {
public:
    KeyScanTask() : m_task(startKeyScan()) {}
    ~KeyScanTask() {
        if (m_task != -1 && taskDelete(m_task) == 0)
            taskJoin(m_task, sysClkRateGet());
    }
    KeyScanTask(const KeyScanTask&) = delete;
    KeyScanTask& operator=(const KeyScanTask&) = delete;

private:
    const int m_task;
};

void serve(int queue) {
    UiManager manager;
    std::optional<KeyScanTask> keyScan;
    for (UiManagerMessage message;; manager.checkTime(UiManager::Clock::now())) {
        if (!message.receive(queue, ticksUntil(manager.nextTime()))) {
            if (logMsgQReceiveFailure(queue) == 0)
                return;
            continue;
        }
        const TaskMsgHeader header = message.header();
        if (header.nType == mtSHUTDOWN)
            return;
        if (header.nType == mtSYSINIT && !keyScan) {
            alerterInit();
            keyScan.emplace();
        }
        if (header.nType == mtSYSINIT)
            answerSystemInit(header);
        else if (header.nType == mtGREETING)
            answerGreeting(header, queue);
        else
            manager.take(message);
    }
}

}  // namespace

int tUIMgr() {
    const int queue = getTaskMsgQId(TASK_UIMGR);
    serve(queue);
    if (msgQDelete(queue) != 0)
        logEvent("Failed to delete msg queue for tUIMgr", 3, queue);
    return 0;
}
