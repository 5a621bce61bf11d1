#include "core/process/fileStore.h"

#include <fcntl.h>
#include <fnmatch.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <mutex>

#include "core/process/directories.h"
#include "core/process/readToEnd.h"
#include "platform/console/console.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/descriptor.h"
#include "platform/files/phonePath.h"
#include "platform/tasks/mutex.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* LANGUAGE_DIRECTORY = "/VelorDir/customerdata/lang";

Mutex lastDirectoryMutex;
std::string lastDirectory;
thread_local std::string ownDirectory;

std::string currentDirectory() {
    if (!ownDirectory.empty())
        return ownDirectory;
    std::lock_guard lock(lastDirectoryMutex);
    return lastDirectory;
}

// Returns the path of a stored file, or an empty string if the name is not allowed, for example "..".
std::string storedPath(const std::string& name) {
    return isPlainFileName(name) ? currentDirectory() + "/" + name : "";
}

std::optional<std::string> readFile(const std::string& path) {
    const Descriptor file(path.empty() ? -1 : ::open(phonePath(path).c_str(), O_RDONLY | O_CLOEXEC));
    return file ? readToEnd(file.get()) : std::nullopt;
}

bool isPattern(const std::string& name) {
    return isPlainFileName(name) && std::all_of(name.begin(), name.end(), [](unsigned char c) {
               return std::isalnum(c) || std::string_view("._-?=*").find(c) != std::string_view::npos;
           });
}

}  // namespace

bool isPlainFileName(const std::string& name) {
    return !name.empty() && name != "." && name != ".." && name.find('/') == std::string::npos &&
           name.find('\0') == std::string::npos;
}

int make_directory(const std::string& path) {
    if (path.empty())
        return -1;
    ownDirectory = path;
    {
        std::lock_guard lock(lastDirectoryMutex);
        lastDirectory = path;
    }
    std::error_code error;
    fs::create_directories(phonePath(path), error);
    return error ? -1 : 0;
}

int TFFS::Load(const std::string& name, std::string& data) {
    auto bytes = readFile(storedPath(name));
    if (!bytes) {
        printLine("TFFS:Load - Open Failed: %s", name.c_str());
        return -1;
    }
    data = std::move(*bytes);
    printLine("TFFS::Load - Read Bytes: %zu", data.size());
    return 0;
}

int TFFS::Save(const std::string& name, std::string_view data) {
    const std::string path = storedPath(name);
    return !path.empty() && atomicWrite(phonePath(path), data) ? 0 : -1;
}

int TFFS::Remove(const std::string& name) {
    std::error_code ignored;
    if (isPlainFileName(name))
        fs::remove(phonePath(storedPath(name)), ignored);
    return 0;
}

int tffsRemovePath(const std::string& name) {
    return isPlainFileName(name) ? remove_tree(storedPath(name)) : -1;
}

int tffsReplaceDir(const std::vector<std::string>&) {
    std::error_code error;
    const fs::path probe = phonePath(storedPath("tmp"));
    return fs::create_directory(probe, error) && fs::remove(probe, error) ? 0 : -1;
}

std::string jpeggetFilePath(const std::string& name) {
    const std::string path = std::string(LANGUAGE_DIRECTORY) + "/" + name;
    std::error_code ignored;
    if (isPlainFileName(name) && fs::exists(phonePath(path), ignored))
        return path;
    printLine("\n%s: %s file doesn't exists ", __func__, name.c_str());
    return {};
}

void DeleteFile(const std::string& directory, const std::string& name) {
    if (directory.empty() || !isPattern(name)) {
        printLine("DeleteFile invalid character %s ", name.c_str());
        return;
    }
    printLine("rm -rf %s%s", directory.c_str(), name.c_str());
    const fs::path pattern = phonePath(directory + name);
    std::vector<fs::path> found;
    std::error_code error;
    for (fs::directory_iterator entry(pattern.parent_path(), error), end; !error && entry != end;
         entry.increment(error))
        if (::fnmatch(pattern.filename().c_str(), entry->path().filename().c_str(), FNM_PERIOD) == 0)
            found.push_back(entry->path());
    for (const fs::path& path : found)
        fs::remove_all(path, error);
}

std::optional<std::string> readWholeFile(const std::string& directory, const std::string& name, bool deleteAfterwards) {
    auto bytes = isPlainFileName(name) ? readFile(directory + name) : std::nullopt;
    if (!bytes || bytes->empty())
        return std::nullopt;
    if (deleteAfterwards) {
        printLine("deleting file %s in dir %s", name.c_str(), directory.c_str());
        remove_tree(directory + name);  // unlike DeleteFile(), treats the name "*" literally
    }
    return bytes;
}

std::optional<std::string> readWholeFile(const std::string& path) {
    const size_t name = path.rfind('/') + 1;
    return readWholeFile(path.substr(0, name), path.substr(name), false);
}
