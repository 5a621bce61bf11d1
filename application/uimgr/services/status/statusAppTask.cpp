#include "application/uimgr/services/status/statusAppTask.h"

#include <functional>

#include "application/uimgr/services/status/statusApp.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/messages/inbox.h"
#include "core/messages/to/application.h"
#include "platform/tasks/taskLib.h"

namespace {

class StatusTask {
public:
    int run() {
        return m_inbox.serve({.take = std::bind_front(&StatusTask::take, this),
                              .doWhatIsDue = std::bind_front(&StatusTask::doWhatIsDue, this)});
    }

private:
    bool take(const TaskMessage& message);
    void takeKey(int key);
    Deadline doWhatIsDue();
    void takeLateMessages();

    Inbox m_inbox{TASK_STATUSAPP};
    CStatusApp m_service;
};

bool StatusTask::take(const TaskMessage& message) {
    for (const auto kind : {KEY_PRESSED, KEY_STROKE, TOUCH_PRESSED})
        if (const auto key = message.get(kind)) {
            takeKey(key->keyCode);
            return true;
        }
    if (const auto focus = message.get(FOCUS_SET))
        m_service.takeFocus(*focus);
    else if (message.is(LANGUAGE_CHANGED))
        m_service.changeLanguage();
    else
        return m_service.take(message) || message.is(KEY_RELEASED) || message.is(TOUCH_RELEASED);
    return true;
}

// What a screen's owner posts after a key is done before the keys that the user has typed ahead. Those are meant for
// the next line or screen.
void StatusTask::takeKey(int key) {
    m_service.takeKey(key);
    m_inbox.takeOutOfTurn([this](const TaskMessage& message) { return m_service.take(message); });
}

Deadline StatusTask::doWhatIsDue() {
    const auto nextUpdate = [this] {
        const auto time = m_service.nextUpdate();
        return time ? Deadline::at(*time) : Deadline::never();
    };
    takeLateMessages();
    if (nextUpdate().passed())
        m_service.update();
    return nextUpdate();
}

void StatusTask::takeLateMessages() {
    while (msgQNumMsgs(m_inbox.queue()) == 0) {
        const std::vector<TaskMessage> late = takeLateStatusMessages();
        if (late.empty())
            return;
        for (const TaskMessage& message : late)
            m_service.take(message);
    }
}

}  // namespace

int statusAppTask() {
    return StatusTask().run();
}
