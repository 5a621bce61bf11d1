// Writes a dump of the phone's state for developers. Each module registers a routine that writes its part. The phone
// writes a dump with each phone report (phoneReport.h), and at a SIGINT that does not come from Ctrl+C.
#pragma once

#include <cstdio>

class CDumper {
public:
    using Routine = void (*)(FILE* file);  // may run in any task, and takes the locks that it needs

    static CDumper& instance();  // the functions below do not need it

    // 0: done. -1: the name is null, or 20 routines are registered already.
    static int registerApp(const char* name, Routine routine);

    // Appends the parts of all modules to "/tmp/logs/53x1_dump". 0: done. -1: the file could not be written.
    static int dumpAll();
};
