// The task "tPTunnel", which sends data to the call server, logs users in and off, and handles the timers of the login
// screens.
#pragma once

int tPTunnel();  // the entry point; returns when the task has been told to stop
