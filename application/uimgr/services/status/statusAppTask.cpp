#include "application/uimgr/services/status/statusAppTask.h"

#include <functional>

#include "application/uimgr/services/status/statusApp.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "core/messages/inbox.h"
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
    const TaskMsgHeader header = message.header();
    switch (header.nType) {
        case mtSTATUSAPP:
            return m_service.take(message.as<StatusAppMsg>());
        case mtFOCUS:
            if (header.nSubType == stSETFOCUS)
                m_service.takeFocus(message.as<FocusSetMsg>());
            return header.nSubType == stSETFOCUS;
        case mtBUTTON:
            if (header.nSubType == stPRESS || header.nSubType == stSTROKE)
                takeKey(message.as<KeyMsg>().keyCode);
            return true;
        case mtTOUCH:  // all its other subtypes are kinds of release
            if (header.nSubType == stPRESS)
                takeKey(message.as<KeyMsg>().keyCode);
            return true;
        case mtLANGUAGE:
            m_service.changeLanguage();
            return true;
    }
    return false;
}

// What the owner posts in answer to a key goes before the keys that were typed ahead: they are meant for the next line,
// and not for a screen that is gone.
void StatusTask::takeKey(int key) {
    m_service.takeKey(key);
    m_inbox.takeOutOfTurn([this](const TaskMessage& message) {
        return message.header().nType == mtSTATUSAPP && m_service.take(message.as<StatusAppMsg>());
    });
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
        const std::vector<StatusAppMsg> late = takeLateStatusMessages();
        if (late.empty())
            return;
        for (const StatusAppMsg& message : late)
            m_service.take(message);
    }
}

}  // namespace

int statusAppTask() {
    return StatusTask().run();
}
