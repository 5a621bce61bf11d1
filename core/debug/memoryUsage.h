// Prints how much memory the phone uses, to find leaks.
#pragma once

void printMemUsage();         // called every minute: prints a line on the console, if that is on
void dbgSetMemUsage(int on);  // 1: on, 0: off
