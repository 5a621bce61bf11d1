// Prints statistics of the heap, to find memory leaks.
#pragma once

void printMemUsage();         // called every minute; prints the values of mallinfo2() if enabled
void dbgSetMemUsage(int on);  // 0 disables the output, which is the default
