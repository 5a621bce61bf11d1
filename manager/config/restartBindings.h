// What this folder does before a restart (core/process/reboot.h): it shows the restart screen, releases the phone's IP
// addresses, and stops 802.1X.
#pragma once

void bindRestartDelegates();  // call once, at startup
