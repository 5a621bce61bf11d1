#include "application/uimgr/services/status/statusAppTask.h"

#include <deque>

#include "application/uimgr/services/status/CStatusApp.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "application/uimgr/services/ticksUntil.h"
#include "application/uimgr/services/uiManagerMessage.h"
#include "core/taskNumbers.h"

namespace {

class StatusTask {
public:
    void run();

private:
    bool waitForMessage();  // false: the task is to end
    bool take(const UiManagerMessage& message);
    void takeKey(int key);
    void takeLateMessages();

    const int m_queue = getTaskMsgQId(TASK_STATUSAPP);
    CStatusApp m_service;
    std::deque<UiManagerMessage> m_received;
};

void StatusTask::run() {
    while (waitForMessage()) {
        const UiManagerMessage message = m_received.front();
        m_received.pop_front();
        if (message.header().nType == mtSHUTDOWN)
            return;
        if (!take(message))
            logUnexpectedMsg(message.header());
        takeLateMessages();
    }
}

bool StatusTask::waitForMessage() {
    for (UiManagerMessage message; m_received.empty();) {
        const auto nextUpdate = m_service.nextUpdate();
        if (message.receive(m_queue, nextUpdate ? ticksUntil(*nextUpdate) : WAIT_FOREVER))
            m_received.push_back(message);
        else if (logMsgQReceiveFailure(m_queue) == 0)
            return false;
        else
            m_service.update();
    }
    return true;
}

bool StatusTask::take(const UiManagerMessage& message) {
    const TaskMsgHeader header = message.header();
    switch (header.nType) {
        case mtSYSINIT:
            answerSystemInit(header);
            return true;
        case mtGREETING:
            answerGreeting(header, m_queue);
            return true;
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
    for (UiManagerMessage message; message.receive(m_queue, NO_WAIT);)
        if (message.header().nType != mtSTATUSAPP || !m_service.take(message.as<StatusAppMsg>()))
            m_received.push_back(message);
}

void StatusTask::takeLateMessages() {
    while (msgQNumMsgs(m_queue) == 0) {
        const std::vector<StatusAppMsg> late = takeLateStatusMessages();
        if (late.empty())
            return;
        for (const StatusAppMsg& message : late)
            m_service.take(message);
    }
}

}  // namespace

int statusAppTask() {
    StatusTask().run();
    return 0;
}
