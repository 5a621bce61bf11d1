// The console: lines for whoever watches the phone start and run.
#pragma once

// One line; its end is added.
void printLine(const char* format, ...) __attribute__((format(printf, 1, 2)));
