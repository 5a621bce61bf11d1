#include "core/debug/CDumper.h"

#include <ctime>
#include <filesystem>

#include "platform/phonePath.h"

CDumper& CDumper::instance() {
    static CDumper dumper;
    return dumper;
}

int CDumper::registerApp(const char* name, Routine routine) {
    std::lock_guard lock(m_mutex);
    if (!name || m_count == CAPACITY)
        return -1;
    m_applications[m_count++] = {name, routine};
    return 0;
}

std::array<CDumper::Application, CDumper::CAPACITY> CDumper::registered() {
    std::lock_guard lock(m_mutex);
    return m_applications;
}

int CDumper::dumpAll() {
    const std::string directory = phonePath("/tmp/logs/");
    std::error_code ignored;
    std::filesystem::create_directories(directory, ignored);
    FILE* file = std::fopen((directory + "53x1_dump").c_str(), "a");
    if (!file) {
        std::printf("CDumper: cannot open %s53x1_dump\n", directory.c_str());
        return -1;
    }

    const std::time_t now = std::time(nullptr);
    std::tm local{};
    char time[26];
    std::fprintf(file, "Dump of 53x1 phone time is %s\n", asctime_r(localtime_r(&now, &local), time));
    // A routine may take the locks of its module, so none is held here.
    const auto applications = registered();
    for (int i = 0; i < CAPACITY && applications[i].routine; i++) {
        std::fprintf(file, "\nAPPLICATION %d %s\n-----------------------------\n", i, applications[i].name.c_str());
        applications[i].routine(file);
    }
    return std::fclose(file);
}
