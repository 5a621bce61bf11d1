#include "application/uimgr/uiManagerTask.h"

#include "application/uimgr/keyScan.h"
#include "application/uimgr/uiManager.h"
#include "core/messages/inbox.h"
#include "manager/audio/audio/alert/alerter.h"
#include "platform/tasks/taskLib.h"

namespace {

// Runs the task "tKeyScan" for the lifetime of this object.
class KeyScanTask {
public:
    KeyScanTask() : m_task(startKeyScan()) {}
    ~KeyScanTask() {
        if (m_task != -1 && taskDelete(m_task) == 0)
            taskJoin(m_task, 1s);
    }
    KeyScanTask(const KeyScanTask&) = delete;
    KeyScanTask& operator=(const KeyScanTask&) = delete;

private:
    const int m_task;
};

void serve(Inbox& inbox) {
    UiManager manager;
    std::optional<KeyScanTask> keyScan;
    const auto initialise = [&] {
        alerterInit();
        keyScan.emplace();
    };
    const auto handle = [&](const TaskMessage& message) {
        manager.handle(message);
        return true;  // UiManager may queue the message, and logs unknown ones itself
    };
    const auto runTimers = [&] {
        manager.runTimers(UiManager::Clock::now());
        return Deadline::at(manager.nextTimer());
    };
    inbox.serve({.initialise = initialise, .handle = handle, .runTimers = runTimers});
}

}  // namespace

int tUIMgr() {
    Inbox inbox(TASK_UIMGR);
    serve(inbox);
    inbox.deleteQueue("tUIMgr");
    return 0;
}
