#include "manager/config/configurationTask.h"

#include "core/messages/inbox.h"
#include "core/process/reboot.h"
#include "manager/data/dataMgr.h"

namespace {

// Accepted without a word, though nothing follows from them.
bool isOfNoConcern(const TaskMessage& message) {
    return message.is(mtLOCALKEYS, 62) || message.is(25, 98) || message.header().nType == 65;
}

bool carryOut(const TaskMessage& message) {
    if (message.is(mtCONTROL, stRESTART))
        ReBootIPT("Reboot from tConfig");
    else if (message.is(mtSTORE, stSAVESTORE))
        CDataMgr::getInstance()->writeFlash();
    else
        return isOfNoConcern(message);
    return true;
}

}  // namespace

int tConfig() {
    Inbox inbox(TASK_CONFIG);
    inbox.serve({.take = carryOut, .deafUntilInitialised = true});
    inbox.deleteQueue("tConfig");
    return 0;
}
