#include "manager/data/store/settingTraces.h"

#include <cstdarg>
#include <cstdio>

void traceStore(int level, const char* format, ...) {
    if (storeDebugLevel < level || !format)  // not every operation has every text
        return;
    va_list arguments;
    va_start(arguments, format);
    std::vprintf(format, arguments);
    va_end(arguments);
}
