// Real-time levels of the board's other processes, which the phone's own tasks must not starve.
#pragma once

void setProcessPriorities();
