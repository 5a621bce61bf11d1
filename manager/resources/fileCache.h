// Reads files for the display, and keeps the last few of them in memory. A file that has changed is read again. Any
// task may call.
#pragma once

#include <filesystem>
#include <list>
#include <mutex>
#include <string>
#include <string_view>

#include "manager/resources/resourceManager.h"
#include "platform/tasks/mutex.h"

class FileCache {
public:
    // `path` is an absolute path in the phone's file system. The result is false when the file cannot be read or is
    // empty.
    Resource load(std::string_view path);

private:
    static constexpr size_t MAX_FILES = 3;

    struct File {
        std::string path;
        std::filesystem::file_time_type changed;
        Resource contents;
    };

    Mutex m_mutex;
    std::list<File> m_files;  // the file that was read last comes first
};
