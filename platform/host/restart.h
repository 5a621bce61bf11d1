// Restarting the machine.
#pragma once

#include <cstdint>

// The exit status with which the phone on a desk asks whoever started it to start it again.
constexpr int RESTART_STATUS = 75;

// Asks the watchdog daemon, then the machine itself. Returns only when every way has failed.
void restartMachine();

enum WatchdogMessage : int32_t {
    WATCHDOG_RESTART = 177,
    WATCHDOG_DHCP_STOPS = 208,
    WATCHDOG_DHCP_STARTED = 209,
};

// 0, or -1 when no daemon takes the message. WATCHDOG_RESTART does not return once it is delivered.
int watchdog_send_message(int32_t message);
