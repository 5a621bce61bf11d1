// The modules that have something to tell when the phone is asked for a dump (SIGINT, or a module that found a fault).
#pragma once

#include <array>
#include <cstdio>
#include <mutex>
#include <string>

class CDumper {
public:
    using Routine = void (*)(FILE* file);
    static constexpr int CAPACITY = 20;

    static CDumper& instance();

    // 0, or -1 without a name or a free place.
    int registerApp(const char* name, Routine routine);

    // Appends what every module tells to "/tmp/logs/53x1_dump". 0, or -1 when it could not be written.
    int dumpAll();

private:
    struct Application {
        std::string name;
        Routine routine = nullptr;
    };
    std::array<Application, CAPACITY> registered();

    std::mutex m_mutex;
    std::array<Application, CAPACITY> m_applications;
    int m_count = 0;
};
