// The console: lines for whoever watches the phone start and run. Nobody waits for it.
#pragma once

// One line; its end is added.
void printLine(const char* format, ...) __attribute__((format(printf, 1, 2)));

// From now on all that goes to the standard streams, a library's complaints too, passes through a bounded buffer that
// the task "tConsole" empties. Lines that find it full are lost, and their number is printed. Once, before any task.
void startConsole();

// Before the process ends: lets the buffer run empty, but gives up on a console that takes nothing. A crash does it by
// itself.
void flushConsole();
