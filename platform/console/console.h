// The console, which shows text to developers and technicians. Printing does not block after startConsole().
#pragma once

// Prints the text and a newline.
void printLine(const char* format, ...) __attribute__((format(printf, 1, 2)));

// Redirects the standard output and errors to a buffer, which the task "tConsole" writes to the console. If the buffer
// is full, lines are dropped, and their number is printed later. Call once, before any other task starts.
void startConsole();

// Blocks until the buffer has been written, but for at most two seconds. Call before the process exits. After a crash,
// this happens automatically.
void flushConsole();
