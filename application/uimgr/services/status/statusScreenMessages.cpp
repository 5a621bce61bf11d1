#include "application/uimgr/services/status/statusScreenMessages.h"

#include <map>
#include <mutex>
#include <utility>

#include "core/messages/taskNumbers.h"
#include "platform/tasks/taskLib.h"

namespace {

// The screens that messages under way name: a screen lives at least until its message is read.
class PostedScreens {
public:
    void post(const StatusScreenPointer& screen, StatusAppMsg message, int subType) {
        const int queue = getTaskMsgQId(TASK_STATUSAPP);
        if (!screen || msgQNumMsgs(queue) < 0)
            return;  // or there is no service
        std::lock_guard lock(m_mutex);
        message.screen = m_lastId = m_lastId % INT32_MAX + 1;
        m_screens[message.screen] = screen;
        msgInitHeader(&message, mtSTATUSAPP, subType);
        if (!m_late.empty() || msgQSend(queue, &message, sizeof message, NO_WAIT, MSG_PRI_NORMAL) != 0)
            m_late.push_back(message);
    }

    StatusScreenPointer take(int id) {
        std::lock_guard lock(m_mutex);
        const auto node = m_screens.extract(id);
        return node ? node.mapped() : nullptr;
    }

    std::vector<StatusAppMsg> takeLate() {
        std::lock_guard lock(m_mutex);
        return std::exchange(m_late, {});
    }

private:
    Mutex m_mutex;
    int m_lastId = 0;
    std::map<int, StatusScreenPointer> m_screens;
    std::vector<StatusAppMsg> m_late;  // all from the first one that did not fit, to keep their order
};

PostedScreens& postedScreens() {
    static PostedScreens& screens = *new PostedScreens;  // tasks may still post while the process ends
    return screens;
}

}  // namespace

void displayStatusAppScreenMsg(const StatusScreenPointer& screen, int priority, int displaySeconds) {
    postedScreens().post(screen, {.priority = priority, .displaySeconds = displaySeconds}, stSTATUSSHOW);
}

void removeStatusAppScreenMsg(const StatusScreenPointer& screen) {
    postedScreens().post(screen, {}, stSTATUSREMOVE);
}

std::vector<StatusAppMsg> takeLateStatusMessages() {
    return postedScreens().takeLate();
}

StatusScreenPointer takePostedScreen(int id) {
    return postedScreens().take(id);
}
