#include "core/debug/invoker.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <array>
#include <cinttypes>
#include <cstdint>
#include <optional>
#include <sstream>
#include <string>

#include "core/debug/memoryUsage.h"
#include "core/debug/trace.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/backup.h"
#include "core/messages/to/configuration.h"
#include "core/messages/to/maintenance.h"
#include "core/messages/to/tunnel.h"
#include "core/process/readToEnd.h"
#include "platform/console/console.h"
#include "platform/files/descriptor.h"
#include "platform/files/phonePath.h"

namespace {

using Parameters = std::array<int64_t, 3>;

// Accessing memory through this file turns a mistyped address into an error instead of a crash.
Descriptor ownMemory() {
    return Descriptor(::open("/proc/self/mem", O_RDWR | O_CLOEXEC));
}

void debugSetInt(const Parameters& p) {
    const auto word = static_cast<int32_t>(p[1]);
    if (::pwrite(ownMemory().get(), &word, sizeof word, p[0]) == sizeof word)
        printLine("Setting integer in address 0x%" PRIX64 " by value %d", p[0], word);
    else
        printLine("Address 0x%" PRIX64 " cannot be written", p[0]);
}

void debugShowInt(const Parameters& p) {
    int32_t word;
    if (::pread(ownMemory().get(), &word, sizeof word, p[0]) == sizeof word)
        printLine("Parameter at address 0x%" PRIX64 " = %d", p[0], word);
    else
        printLine("Address 0x%" PRIX64 " cannot be read", p[0]);
}

template <TaskNumber task, MessageKind<> kind>
void request(const Parameters&) {
    sendToTask(task, kind);
}

template <void (*command)(int)>
void withNumber(const Parameters& p) {
    command(static_cast<int>(p[0]));
}

template <void (*command)()>
void withoutNumber(const Parameters&) {
    command();
}

struct Command {
    const char* name;
    size_t minParameters;
    void (*run)(const Parameters& parameters);
};

constexpr Command COMMANDS[] = {
    {"dbgLevelAdd", 1, withNumber<dbgLevelAdd>},
    {"dbgLevelRemove", 1, withNumber<dbgLevelRemove>},
    {"dbgLevelSet", 1, withNumber<dbgLevelSet>},
    {"dbgLevelShow", 0, withoutNumber<dbgLevelShow>},
    {"dbgSetNeedSourceInfo", 1, withNumber<dbgSetNeedSourceInfo>},
    {"dbgShowNeedSourceInfo", 0, withoutNumber<dbgShowNeedSourceInfo>},
    {"dbgSetNeedLock", 1, withNumber<dbgSetNeedLock>},
    {"dbgShowNeedLock", 0, withoutNumber<dbgShowNeedLock>},
    {"debugSetInt", 2, debugSetInt},
    {"debugShowInt", 1, debugShowInt},
    {"dbgSetMemUsage", 1, withNumber<dbgSetMemUsage>},
    {"printErrorLog", 0, request<TASK_MOAM, PRINT_ERROR_LOG>},
    {"logOff", 0, request<TASK_PTUNNEL, SIGN_OFF>},
    {"phoneReport", 0,
     [](const Parameters&) { sendToTask(TASK_BACKUPRESTORE, UPLOAD_REPORT, PhoneReportKind::phone); }},
    {"audioReport", 0,
     [](const Parameters&) { sendToTask(TASK_BACKUPRESTORE, UPLOAD_REPORT, PhoneReportKind::audio); }},
    {"restart", 0, request<TASK_CONFIG, RESTART_PHONE>},
};

int64_t parameterOf(const std::string& word) {
    const size_t prefix = word.find("0x");
    if (prefix != std::string::npos)
        return static_cast<int64_t>(std::strtoull(word.c_str() + prefix + 2, nullptr, 16));
    return std::strtoll(word.c_str(), nullptr, 10);
}

void invoke(const std::string& name, std::istringstream& words) {
    Parameters parameters{};
    size_t count = 0;
    for (std::string word; count < parameters.size() && words >> word && word != "NULL";)
        parameters[count++] = parameterOf(word);

    for (const Command& command : COMMANDS) {
        if (name != command.name)
            continue;
        if (count < command.minParameters) {
            printLine("\n%s needs %zu parameters", command.name, command.minParameters);
            return;
        }
        if (count == 0)
            printLine("\nCalling function %s. Parameters: None", command.name);
        else if (count == 1)
            printLine("\nCalling function %s. Parameters: %" PRId64 "", command.name, parameters[0]);
        command.run(parameters);
        return;
    }
    printLine("\nNo debug command %s", name.c_str());
}

// Returns the text of the file. Returns std::nullopt, and prints why, if there is no such file or if another user may
// have written it.
std::optional<std::string> trustedText(const std::string& path, int signal) {
    // Any user may have put a symbolic link there, or a pipe, on which open() and read() would block.
    const Descriptor file(::open(path.c_str(), O_RDONLY | O_NOFOLLOW | O_NONBLOCK | O_CLOEXEC));
    struct stat status {};
    if (!file || ::fstat(file.get(), &status) != 0 || !S_ISREG(status.st_mode)) {
        printLine("\nSignal %d arrived, but file %s was not found", signal, path.c_str());
        return std::nullopt;
    }
    if (status.st_uid != ::geteuid() || (status.st_mode & (S_IWGRP | S_IWOTH)) != 0) {
        printLine("\n%s is not run: others than the phone's user may write it", path.c_str());
        return std::nullopt;
    }
    return readToEnd(file.get());
}

}  // namespace

void debug_invoke_from_file(int signal) {
    const auto text = trustedText(phonePath("/tmp/invoke.dat"), signal);
    if (!text)
        return;
    std::istringstream lines(*text);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string name;
        if (!(words >> name))
            continue;
        if (name == "NULL")
            break;
        invoke(name, words);
    }
    printLine("\nscan completed ");
}
