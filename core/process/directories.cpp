#include "core/process/directories.h"

#include <cstdio>
#include <filesystem>

#include "platform/console/console.h"
#include "platform/files/phonePath.h"

namespace fs = std::filesystem;

int mkdirParents(const std::string& path) {
    const size_t end = path.rfind('/');
    if (end == std::string::npos || end == 0)
        return 0;
    const MachinePath parent = phonePath(path.substr(0, end));
    std::error_code error;
    fs::create_directories(parent, error);
    if (fs::is_directory(parent, error))
        return 0;
    printLine("Path %s is not a directory", parent.c_str());
    return -1;
}

int remove_tree(const std::string& path) {
    const MachinePath target = phonePath(path);
    if (target == phonePath("/"))
        return -1;
    std::error_code error;
    fs::remove_all(target, error);
    return error ? -1 : 0;
}
