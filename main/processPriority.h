// Raises the real-time priority of some other processes on the board, which the phone's tasks would otherwise starve.
// Does nothing on a PC.
#pragma once

void setProcessPriorities();
