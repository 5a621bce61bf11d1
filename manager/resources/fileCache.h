// Reads files for the display, and caches the last few of them. A file that has changed is read again. Thread-safe.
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
    // `path` is an absolute path in the phone's file system. Returns an empty Resource if the file cannot be read.
    Resource load(std::string_view path);

private:
    static constexpr size_t MAX_FILES = 3;

    struct File {
        std::string path;
        std::filesystem::file_time_type lastWrite;
        Resource contents;
    };

    Mutex m_mutex;
    std::list<File> m_files;  // the most recently read file comes first
};
