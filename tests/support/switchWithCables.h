// Stands in for the Ethernet switch inside the phone. A test sets what is connected to its ports.
#pragma once

#include "bsp/dspg/src/rltkAdaptor.h"

struct SwitchWithCables : CRltkAdaptor {
    static constexpr MacAddress COMPUTER{2, 0, 0, 0, 0, 0x42};  // switchGetComputer() returns it even without a link
    LinkMode modes[2] = {LINK_NONE, LINK_100_FULL};             // of PC_PORT and NETWORK_PORT; set by the test
    int clearedTables = 0;                                      // number of calls of ClearARLTable

    int switchGetLinkMode(int port, int& mode) override { return mode = modes[port], 0; }
    int ClearARLTable(int) override { return ++clearedTables, 0; }
    std::optional<MacAddress> switchGetComputer() override { return COMPUTER; }
};
