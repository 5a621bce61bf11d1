// The task "tPTunnel". It sends data to the call server, logs users in and off, and runs the login screens' timers.
#pragma once

int tPTunnel();  // the body of the task; returns when the task must end
