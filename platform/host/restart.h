// Restarts the machine, or on a desk the phone alone.
#pragma once

#include <cstdint>

// On a desk machine the phone ends with this exit status when it wants to be started again. ./run does so.
constexpr int RESTART_STATUS = 75;

// Asks the watchdog daemon, and if there is none, restarts the machine itself. Returns only when both have failed.
void restartMachine();

enum WatchdogMessage : int32_t {
    WATCHDOG_RESTART = 177,       // restart the machine
    WATCHDOG_DHCP_STOPS = 208,    // the phone ends its DHCP client
    WATCHDOG_DHCP_STARTED = 209,  // the phone has started its DHCP client
};

// Sends a WatchdogMessage to the daemon that watches the phone's programs. Answers 0, or -1 when there is no daemon.
// After WATCHDOG_RESTART it does not return, unless there is no daemon.
int watchdog_send_message(int32_t message);
