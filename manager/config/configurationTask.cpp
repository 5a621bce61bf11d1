#include "manager/config/configurationTask.h"

#include "core/eventLog.h"
#include "core/messages.h"
#include "core/process/reboot.h"
#include "core/taskNumbers.h"
#include "manager/data/CDataMgr.h"
#include "platform/taskLib.h"

namespace {

bool isFor(const TaskMsgHeader& message, int type, int subType) {
    return message.nType == type && message.nSubType == subType;
}

// Accepted without a word, though nothing follows from them.
bool isOfNoConcern(const TaskMsgHeader& message) {
    return isFor(message, 15, 62) || isFor(message, 25, 98) || message.nType == 65;
}

void carryOut(const TaskMsgHeader& message) {
    if (isFor(message, mtCONTROL, stREBOOT))
        ReBootIPT("Reboot from tConfig");
    else if (isFor(message, mtSTORE, stSAVESTORE))
        CDataMgr::getInstance()->writeFlash();
    else if (!isOfNoConcern(message))
        logUnexpectedMsg(message);
}

}  // namespace

int tConfig() {
    const int queue = getTaskMsgQId(TASK_CONFIG);
    bool initialised = false;
    for (TaskMsgHeader message; message.nType != mtSHUTDOWN;) {
        if (msgQReceive(queue, &message, sizeof message, WAIT_FOREVER) < 0) {
            logMsgQReceiveFailure(queue);
            break;
        }
        if (message.nType == mtSYSINIT)
            initialised = true;
        else if (message.nType == mtGREETING)
            answerGreeting(message, queue);
        else if (initialised && message.nType != mtSHUTDOWN)
            carryOut(message);
    }
    if (msgQDelete(queue) != 0)
        logEvent("Failed to delete msg queue for tConfig", 3, queue);
    return 0;
}
