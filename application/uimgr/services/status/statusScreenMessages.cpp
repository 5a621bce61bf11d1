#include "application/uimgr/services/status/statusScreenMessages.h"

#include <map>
#include <mutex>

#include "core/messages.h"
#include "core/taskNumbers.h"
#include "platform/taskLib.h"

namespace {

// The screens that messages under way name: a screen lives at least until its message is read.
class PostedScreens {
public:
    int add(const StatusScreenPointer& screen) {
        std::lock_guard lock(m_mutex);
        m_lastId = m_lastId % INT32_MAX + 1;
        m_screens[m_lastId] = screen;
        return m_lastId;
    }

    StatusScreenPointer take(int id) {
        std::lock_guard lock(m_mutex);
        const auto node = m_screens.extract(id);
        return node ? node.mapped() : nullptr;
    }

private:
    Mutex m_mutex;
    int m_lastId = 0;
    std::map<int, StatusScreenPointer> m_screens;
};

PostedScreens& postedScreens() {
    static PostedScreens& screens = *new PostedScreens;  // tasks may still post while the process ends
    return screens;
}

void post(StatusAppMsg message, int subType) {
    msgInitHeader(&message, mtSTATUSAPP, subType);
    const int queue = getTaskMsgQId(TASK_STATUSAPP);
    if (msgQSend(queue, &message, sizeof message, NO_WAIT, MSG_PRI_NORMAL) == 0)
        return;
    logMsgQSendFailure(message.header, queue);
    takePostedScreen(message.screen);
}

}  // namespace

void displayStatusAppScreenMsg(const StatusScreenPointer& screen, int priority, int displaySeconds) {
    if (screen)
        post({{}, postedScreens().add(screen), priority, displaySeconds}, stSTATUSSHOW);
}

void removeStatusAppScreenMsg(const StatusScreenPointer& screen) {
    if (screen)
        post({{}, postedScreens().add(screen)}, stSTATUSREMOVE);
}

StatusScreenPointer takePostedScreen(int id) {
    return postedScreens().take(id);
}
