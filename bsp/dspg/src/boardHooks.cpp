#include "bsp/dspg/src/boardHooks.h"

#include <cstdio>

int bspCheckVlanId(int vlan) {
    constexpr int HIGHEST = 4095;
    if (vlan <= HIGHEST)
        return 0;
    std::printf("Error: VLANID is higher than 4095 value\n");
    return -1;
}

int bspPingClearStats(PingStats& stats) {
    stats = {};
    return 1;
}
