// The task "tPTunnel". It sends to the call server, logs users in and off, and runs the timers of the login screens.
#pragma once

int tPTunnel();  // the body of the task; returns when the task must end
