// Prints how much memory the phone uses, to find leaks.
#pragma once

void printMemUsage();  // called every minute: prints the values of mallinfo2 if dbgSetMemUsage(1) has asked for it
void dbgSetMemUsage(int on);  // 0: prints no more, as at the start
