// The modules that have something to tell when the phone is asked for a dump (SIGINT, or a module that found a fault).
#pragma once

#include <cstdio>

class CDumper {
public:
    using Routine = void (*)(FILE* file);

    static CDumper& instance();

    // 0, or -1 without a name or when 20 modules are registered.
    static int registerApp(const char* name, Routine routine);

    // Appends what every module tells to "/tmp/logs/53x1_dump". 0, or -1 when it could not be written.
    static int dumpAll();
};
