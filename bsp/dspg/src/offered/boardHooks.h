// Hooks for board-specific code. Most are empty, and nothing in the phone calls them.
#pragma once

#include <array>
#include <cstdint>

// --- Quality of service ---
int bspCheckVlanId(int vlan);  // returns 0, or -1 if the id is greater than 4095
using PingStats = std::array<uint8_t, 8>;
int bspPingClearStats(PingStats& stats);  // returns 1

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
