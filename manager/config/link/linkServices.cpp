#include "manager/config/link/linkServices.h"

#include "manager/config/link/dot1x/dot1x.h"
#include "manager/config/link/lldp/lldpAgent.h"
#include "manager/data/CDataMgr.h"
#include "platform/host.h"
#include "platform/taskLib.h"

namespace {

int lldpTask = 0;

}  // namespace

void startLinkServices() {
    if (!hostIsBoard())
        return;
    if (lldpTask <= 0)
        lldpTask = taskSpawn("tLldp", 200, 0, 0, tLldp);
    if (CDataMgr::getInstance()->getValue_ushort(eDATA_DOT1XSTAT) != 0)
        IPTdot1xSuppStart();
}

void stopLinkServices() {
    dot1xSuppStop();
    if (lldpTask <= 0)
        return;
    taskDelete(lldpTask);
    taskJoin(lldpTask, WAIT_FOREVER);
    lldpTask = 0;
}
