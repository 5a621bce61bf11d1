// Raises the real-time priority of some other processes of the board. Otherwise the phone's tasks would leave them no
// processor time. On a PC this does nothing.
#pragma once

void setProcessPriorities();
