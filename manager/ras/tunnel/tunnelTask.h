// The task "tPTunnel". It sends to the call server, changes the user, and runs the timers of the login screens.
#pragma once

int tPTunnel();
