// Restarts the machine, or on a PC only the phone's program.
#pragma once

#include <cstdint>

// On a PC the phone ends with this exit status when it wants to be started again. ./run does so.
constexpr int RESTART_STATUS = 75;

// Only for ReBootIPT() (core/process/reboot.h), which first saves the phone's data. Asks the watchdog daemon, and if
// there is none, restarts the machine itself. If the function returns, the machine is going down or cannot be
// restarted.
void restartMachine();

enum WatchdogMessage : int32_t {
    WATCHDOG_RESTART = 177,       // restart the machine
    WATCHDOG_DHCP_STOPS = 208,    // the phone is about to end its DHCP client
    WATCHDOG_DHCP_STARTED = 209,  // the phone has started its DHCP client
};

// Sends a WatchdogMessage to the daemon that watches the phone's programs. 0: it was sent. -1: it could not be sent,
// mostly because there is no daemon. Once WATCHDOG_RESTART was sent, the function does not return.
int watchdog_send_message(int32_t message);
