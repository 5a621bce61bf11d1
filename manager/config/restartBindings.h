// What this folder does before a restart (core/process/reboot.h): it shows the restart screen, gives the phone's IP
// addresses back, and ends the task for 802.1X.
#pragma once

void bindRestartDelegates();  // sets this up; call it once, at the phone's start
