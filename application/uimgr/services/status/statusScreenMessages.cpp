#include "application/uimgr/services/status/statusScreenMessages.h"

#include <mutex>
#include <utility>

#include "core/messages/taskNumbers.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"

namespace {

class Posts {
public:
    void post(const TaskMessage& message) {
        const int queue = getTaskMsgQId(TASK_STATUSAPP);
        if (msgQNumMsgs(queue) < 0)
            return;  // the service is not running
        std::lock_guard lock(m_mutex);
        if (!m_lateMessages.empty() || !message.send(queue))
            m_lateMessages.push_back(message);
    }

    std::vector<TaskMessage> takeLate() {
        std::lock_guard lock(m_mutex);
        return std::exchange(m_lateMessages, {});
    }

private:
    Mutex m_mutex;
    // The first message for which the queue had no room, and all later ones, to keep their order.
    std::vector<TaskMessage> m_lateMessages;
};

Posts& posts() {
    static NeverDestroyed<Posts> all;
    return *all;
}

}  // namespace

void displayStatusAppScreenMsg(const StatusScreenPointer& screen, ScreenPriority priority, int displaySeconds) {
    if (screen)
        posts().post({SHOW_STATUS_SCREEN, {screen, priority, displaySeconds}});
}

void removeStatusAppScreenMsg(const StatusScreenPointer& screen) {
    if (screen)
        posts().post({REMOVE_STATUS_SCREEN, screen});
}

std::vector<TaskMessage> takeLateStatusMessages() {
    return posts().takeLate();
}
