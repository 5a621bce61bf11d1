// Dumps the phone's state for developers. Each module registers a routine that writes its part. The phone writes a dump
// with each phone report (phoneReport.h), and on a SIGINT that does not come from Ctrl+C.
#pragma once

#include <cstdio>

class CDumper {
public:
    using Routine = void (*)(FILE* file);  // may run in any task, so it must lock what it reads

    static CDumper& instance();  // not needed for the functions below, which are static

    // Returns 0 on success, or -1 if the name is nullptr or 20 routines are already registered.
    static int registerApp(const char* name, Routine routine);

    // Appends the parts of all modules to "/tmp/logs/53x1_dump". Returns 0 on success, or -1 if writing failed.
    static int dumpAll();
};
