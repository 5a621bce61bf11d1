#include "application/uimgr/services/status/statusAppTask.h"

#include "application/uimgr/services/status/CStatusApp.h"
#include "application/uimgr/services/status/statusScreenMessages.h"
#include "application/uimgr/services/ticksUntil.h"
#include "application/uimgr/services/uiManagerMessage.h"
#include "core/taskNumbers.h"

namespace {

bool take(CStatusApp& service, const UiManagerMessage& message) {
    const TaskMsgHeader header = message.header();
    switch (header.nType) {
        case mtSTATUSAPP:
            return service.take(message.as<StatusAppMsg>());
        case mtFOCUS:
            if (header.nSubType == stSETFOCUS)
                service.takeFocus(message.as<FocusSetMsg>());
            return header.nSubType == stSETFOCUS;
        case mtBUTTON:
            if (header.nSubType == stPRESS || header.nSubType == stSTROKE)
                service.takeKey(message.as<KeyMsg>().keyCode);
            return true;
        case mtTOUCH:  // all its other subtypes are kinds of release
            if (header.nSubType == stPRESS)
                service.takeKey(message.as<KeyMsg>().keyCode);
            return true;
        case mtLANGUAGE:
            service.changeLanguage();
            return true;
    }
    return false;
}

void takeLateMessages(CStatusApp& service, int queue) {
    while (msgQNumMsgs(queue) == 0) {
        const std::vector<StatusAppMsg> late = takeLateStatusMessages();
        if (late.empty())
            return;
        for (const StatusAppMsg& message : late)
            service.take(message);
    }
}

}  // namespace

int statusAppTask() {
    const int queue = getTaskMsgQId(TASK_STATUSAPP);
    CStatusApp service;
    for (UiManagerMessage message;; takeLateMessages(service, queue)) {
        const auto nextUpdate = service.nextUpdate();
        if (!message.receive(queue, nextUpdate ? ticksUntil(*nextUpdate) : WAIT_FOREVER)) {
            if (logMsgQReceiveFailure(queue) == 0)
                return 0;
            service.update();
            continue;
        }
        const TaskMsgHeader header = message.header();
        if (header.nType == mtSHUTDOWN)
            return 0;
        if (header.nType == mtSYSINIT)
            answerSystemInit(header);
        else if (header.nType == mtGREETING)
            answerGreeting(header, queue);
        else if (!take(service, message))
            logUnexpectedMsg(header);
    }
}
