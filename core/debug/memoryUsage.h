// A line on the console about the heap, for whoever hunts a leak.
#pragma once

void printMemUsage();  // only while it is switched on
void dbgSetMemUsage(int on);
