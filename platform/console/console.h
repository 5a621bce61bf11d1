// The console: text for a developer or a technician who watches the phone. No task waits until the text is written.
#pragma once

// Prints one line, and adds the line end.
void printLine(const char* format, ...) __attribute__((format(printf, 1, 2)));

// From now on, everything that the process prints goes into a buffer, which the task "tConsole" writes out. When the
// buffer is full, lines are lost, and their number is printed later. Call it once, before any other task starts.
void startConsole();

// Waits until the buffer is written out, but at most two seconds. Call it before the process ends. After a crash this
// happens by itself.
void flushConsole();
