// Reads which model this phone is, prints its identity and sets its display light. Also starts the task "tWdog", which
// logs when other tasks keep the processor busy for too long. Call it once, at the start.
#pragma once

void platformInit();
