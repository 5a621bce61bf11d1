#include "manager/config/configurationTask.h"

#include "core/messages/inbox.h"
#include "core/messages/to/configuration.h"
#include "core/process/reboot.h"
#include "manager/data/dataMgr.h"

namespace {

bool execute(const TaskMessage& message) {
    if (message.is(RESTART_PHONE))
        ReBootIPT("Reboot from tConfig");
    else if (message.is(SAVE_SETTINGS))
        CDataMgr::getInstance()->writeFlash();
    else
        return false;
    return true;
}

}  // namespace

int tConfig() {
    Inbox inbox(TASK_CONFIG);
    inbox.serve({.handle = execute, .requiresInit = true});
    inbox.deleteQueue("tConfig");
    return 0;
}
