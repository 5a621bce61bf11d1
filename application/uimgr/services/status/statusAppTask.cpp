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
        return m_inbox.serve({.handle = std::bind_front(&StatusTask::handle, this),
                              .runTimers = std::bind_front(&StatusTask::runTimers, this)});
    }

private:
    bool handle(const TaskMessage& message);
    void handleKey(int key);
    Deadline runTimers();
    void handleLateMessages();

    Inbox m_inbox{TASK_STATUSAPP};
    CStatusApp m_service;
};

bool StatusTask::handle(const TaskMessage& message) {
    for (const auto kind : {KEY_PRESSED, KEY_STROKE, TOUCH_PRESSED})
        if (const auto key = message.get(kind)) {
            handleKey(key->keyCode);
            return true;
        }
    if (const auto focus = message.get(FOCUS_SET))
        m_service.onFocusChanged(*focus);
    else if (message.is(LANGUAGE_CHANGED))
        m_service.changeLanguage();
    else
        return m_service.handle(message) || message.is(KEY_RELEASED) || message.is(TOUCH_RELEASED);
    return true;
}

// Then handles the screens that the key handler has posted, before any keys that are already queued: those are meant
// for the next line or screen.
void StatusTask::handleKey(int key) {
    m_service.handleKey(key);
    m_inbox.dispatchPending([this](const TaskMessage& message) { return m_service.handle(message); });
}

Deadline StatusTask::runTimers() {
    const auto nextUpdate = [this] {
        const auto time = m_service.nextUpdate();
        return time ? Deadline::at(*time) : Deadline::never();
    };
    handleLateMessages();
    if (nextUpdate().passed())
        m_service.update();
    return nextUpdate();
}

void StatusTask::handleLateMessages() {
    while (msgQNumMsgs(m_inbox.queue()) == 0) {
        const std::vector<TaskMessage> late = takeLateStatusMessages();
        if (late.empty())
            return;
        for (const TaskMessage& message : late)
            m_service.handle(message);
    }
}

}  // namespace

int statusAppTask() {
    return StatusTask().run();
}
