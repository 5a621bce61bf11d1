#include "core/log/moduleLogger.h"

#include <cstdarg>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <memory>
#include <mutex>

#include "core/debug/dumper.h"
#include "core/log/moduleLevels.h"
#include "platform/console/console.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/lifetime/neverDestroyed.h"
#include "platform/tasks/mutex.h"
#include "platform/tasks/threadSanitizer.h"

namespace {

class ModuleLogger {
public:
    static ModuleLogger& instance() {
        static NeverDestroyed<ModuleLogger> logger;
        return *logger;
    }

    std::shared_ptr<const ModuleLevels> levels() const {
        std::lock_guard lock(m_mutex);
        return m_levels;
    }

    // Loads the configuration into a new table. A task that is still reading the old one keeps it alive.
    void load() {
        std::ifstream file(configurationPath());
        if (!file)
            printLine("LMM:Error - Couldn't open configuration file. logging is disabled");
        auto levels = std::make_shared<const ModuleLevels>(file ? readModuleLevels(file) : ModuleLevels());
        std::lock_guard lock(m_mutex);
        m_levels = std::move(levels);
    }

private:
    friend class NeverDestroyed<ModuleLogger>;
    ModuleLogger() {
        std::error_code ignored;
        if (!std::filesystem::exists(configurationPath(), ignored))
            writeDefaultFile();
        load();
        CDumper::registerApp("LMM", dump);
    }

    static MachinePath configurationPath() { return phonePath("/VelorDir/customerdata/LMM.config"); }

    static void writeDefaultFile() {
        printLine(
            "LMM:Warning - Couldn't open configuration file, \n"
            " default Configuration file will be created and used for LMM");
        std::error_code ignored;
        std::filesystem::create_directories(std::filesystem::path(configurationPath()).parent_path(), ignored);
        // Atomic, since a file truncated by a full flash would disable logging from then on.
        if (!atomicWrite(configurationPath(), defaultModuleLevels()))
            printLine("LMM:Error - Fail to create default Configuration file");
    }

    static void dump(FILE* file) {
        const auto levels = instance().levels();
        for (int id = 0; id < MODULE_COUNT; id++)
            if (const auto& level = (*levels)[id])
                std::fprintf(file, "key: %-25d name: %-25s severity: %-25d \n", id, level->name.c_str(),
                             level->minimumPriority);
    }

    mutable Mutex m_mutex;
    std::shared_ptr<const ModuleLevels> m_levels = std::make_shared<const ModuleLevels>();
};

}  // namespace

void LMM_Log(int module, int priority, const char* format, ...) {
    const HiddenFromThreadSanitizer hidden;
    const auto levels = ModuleLogger::instance().levels();
    if (module < 0 || module >= MODULE_COUNT) {
        printLine("LMM:Error - Participating SW module ID is no legal %d", module);
        return;
    }
    const auto& level = (*levels)[module];
    if (!level || priority < level->minimumPriority)
        return;

    char text[1024];
    va_list values;
    va_start(values, format);
    const int length = std::vsnprintf(text, sizeof text, format, values);
    va_end(values);
    if (length >= static_cast<int>(sizeof text))
        printLine("LMM:Error - fail to format string");
    printLine("%s", text);
}

void LMM_Reload(int signal) {
    printLine("LMM:Info Configuration File - reload signal(%d) ", signal);
    ModuleLogger::instance().load();
}
