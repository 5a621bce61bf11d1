#include "core/process/readToEnd.h"

#include <unistd.h>

#include <cerrno>

std::optional<std::string> readToEnd(int file) {
    std::string bytes;
    for (char part[4096];;) {
        const ssize_t length = ::read(file, part, sizeof part);
        if (length == 0)
            return bytes;
        if (length > 0)
            bytes.append(part, length);
        else if (errno != EINTR)
            return std::nullopt;
    }
}
