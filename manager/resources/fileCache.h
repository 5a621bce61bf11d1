// The last few files that were read for the display, read again only when they change.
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
    // By absolute path in the phone's file system; false when it is no readable file or empty.
    Resource load(std::string_view path);

private:
    static constexpr size_t MOST_FILES = 3;

    struct File {
        std::string path;
        std::filesystem::file_time_type changed;
        Resource contents;
    };

    Mutex m_mutex;
    std::list<File> m_files;  // the latest first
};
