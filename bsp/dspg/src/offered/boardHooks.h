// Places where a board may do something of its own for the services above. This board has nothing to do at most, so
// nothing calls them here.
#pragma once

#include <array>
#include <cstdint>

// --- Quality of service ---
int bspCheckVlanId(int vlan);  // 0, or -1 for one that a tag has no room for
using PingStats = std::array<uint8_t, 8>;
int bspPingClearStats(PingStats& stats);  // 1

constexpr int bspQosTaggingOn() {
    return 0;
}
constexpr int bspQosTaggingOff() {
    return 0;
}
constexpr int bspSetQosPriority(int) {
    return 0;
}
constexpr int bspTaskStartHook() {
    return 0;
}

// --- The serial line of the expansion modules ---
constexpr int bspUartHook() {
    return 0;
}
constexpr int bspUartPreInit() {
    return 0;
}
constexpr int bspUartLsyncHook() {
    return 0;
}

// --- Craft menu ---
constexpr int bspCraftTestHook() {
    return 0;
}
constexpr int bspCraftTestHookArg(int argument) {
    return argument;
}
constexpr void bspCraftCommandHook() {}
