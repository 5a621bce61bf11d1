// Restarts the machine, or on a PC only the phone's program.
#pragma once

#include <cstdint>

// On a PC, the phone exits with this status to make ./run start it again.
constexpr int RESTART_STATUS = 75;

// Only for ReBootIPT() (core/process/reboot.h), which first saves the phone's data. Asks the watchdog daemon to restart
// the machine, or does so itself if there is no daemon. If this function returns, the machine is going down or cannot
// be restarted.
void restartMachine();

enum WatchdogMessage : int32_t {
    WATCHDOG_RESTART = 177,       // restarts the machine
    WATCHDOG_DHCP_STOPS = 208,    // the phone is about to stop its DHCP client
    WATCHDOG_DHCP_STARTED = 209,  // the phone has started its DHCP client
};

// Sends a WatchdogMessage to the daemon that monitors the phone's programs. Returns 0, or -1 if it could not be sent,
// usually because there is no daemon. Does not return after WATCHDOG_RESTART was sent.
int watchdog_send_message(int32_t message);
