#include "manager/config/link/linkServices.h"

#include "manager/config/link/lldp/lldpAgent.h"
#include "platform/host.h"
#include "platform/taskLib.h"

namespace {

int lldpTask = 0;

}  // namespace

void startLinkServices() {
    if (!hostIsBoard() || lldpTask > 0)
        return;
    lldpTask = taskSpawn("tLldp", 200, 0, 0, tLldp);
}

void stopLinkServices() {
    if (lldpTask <= 0)
        return;
    taskDelete(lldpTask);
    taskJoin(lldpTask, WAIT_FOREVER);
    lldpTask = 0;
}
