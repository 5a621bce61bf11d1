#include "core/offered/process/shellCommand.h"

#include <string>

#include "platform/console/console.h"
#include "platform/host/host.h"

int run_command(std::string_view prefix, std::string_view argument) {
    constexpr size_t MAX_LINE_LENGTH = 4095;
    const std::string line = std::string(prefix).append(argument).append(" > /dev/null");
    if (line.size() <= MAX_LINE_LENGTH && line.find('\0') == std::string::npos)
        return host().run({"sh", "-c", line});
    printLine("run_command: the command does not fit and is not run");
    return -1;
}
