// Prints how much memory the phone uses, to find leaks.
#pragma once

void printMemUsage();         // a line on the console; no effect until dbgSetMemUsage(1)
void dbgSetMemUsage(int on);  // 1: on, 0: off
