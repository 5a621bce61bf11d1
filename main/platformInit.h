// Reads which model this phone is, prints its identity and switches its display light on. Call it once, at the start.
#pragma once

void platformInit();
