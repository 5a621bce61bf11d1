#include "platform/console/console.h"

#include <cstdarg>
#include <cstdio>

void printLine(const char* format, ...) {
    va_list values;
    va_start(values, format);
    flockfile(stdout);
    std::vprintf(format, values);
    std::putchar('\n');
    funlockfile(stdout);
    va_end(values);
}
