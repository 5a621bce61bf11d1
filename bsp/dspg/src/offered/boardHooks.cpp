#include "bsp/dspg/src/offered/boardHooks.h"
#include "platform/console/console.h"

int bspCheckVlanId(int vlan) {
    constexpr int HIGHEST = 4095;
    if (vlan <= HIGHEST)
        return 0;
    printLine("Error: VLANID is higher than 4095 value");
    return -1;
}

int bspPingClearStats(PingStats& stats) {
    stats = {};
    return 1;
}
