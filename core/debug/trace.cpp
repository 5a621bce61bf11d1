#include "core/debug/trace.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <mutex>
#include <vector>

#include "core/log/formatText.h"
#include "platform/console/console.h"
#include "platform/tasks/mutex.h"

namespace {

constexpr size_t LEVEL_CAPACITY = 20;

Mutex levelMutex;
std::vector<int> levels;  // in ascending order
std::atomic<bool> needSourceInfo{false};
std::atomic<bool> needLock{false};
Mutex outputMutex;

void listLevels(const std::vector<int>& shown) {
    if (shown.empty())
        printLine("no debug level");
    for (size_t i = 0; i < shown.size(); i++)
        printLine("gDebugLevel[%zu] = %d", i, shown[i]);
}

int printWithSource(const std::string& text, const char* file, int line) {
    std::unique_lock lock(outputMutex, std::defer_lock);
    if (needLock)
        lock.lock();
    int printed = std::fputs(text.c_str(), stderr);
    if (needSourceInfo && file)
        printed = std::fprintf(stderr, "\t\t\t***File:Line: %s:%d***\r\n", file, line);
    return printed;
}

}  // namespace

int dbgTraceSrc(int level, const char* file, int line, const char* format, ...) {
    if (dbgLevelFind(level) < 0)
        return -1;
    va_list values;
    va_start(values, format);
    const std::string text = formatTextList(format, values);
    va_end(values);
    return printWithSource(text, file, line);
}

int dbgTrace(int level, const char* format, ...) {
    if (dbgLevelFind(level) < 0)
        return -1;
    va_list values;
    va_start(values, format);
    const int printed = std::vfprintf(stderr, format, values);
    va_end(values);
    return printed;
}

int dbgTraceLine(int level, const char* text, const char* file, int line) {
    return dbgLevelFind(level) < 0 ? -1 : printWithSource(std::string(text) + "\r\n", file, line);
}

void dbgLevelAdd(int level) {
    std::lock_guard lock(levelMutex);
    const auto position = std::lower_bound(levels.begin(), levels.end(), level);
    if (levels.size() == LEVEL_CAPACITY || (position != levels.end() && *position == level))
        return;
    levels.insert(position, level);
    listLevels(levels);
}

void dbgLevelRemove(int level) {
    std::lock_guard lock(levelMutex);
    if (std::erase(levels, level) > 0)
        listLevels(levels);
}

void dbgLevelSet(int level) {
    std::lock_guard lock(levelMutex);
    levels.clear();
    if (level != 0)
        levels.push_back(level);
    listLevels(levels);
}

int dbgLevelFind(int level) {
    std::lock_guard lock(levelMutex);
    const auto position = std::lower_bound(levels.begin(), levels.end(), level);
    return position != levels.end() && *position == level ? static_cast<int>(position - levels.begin()) : -1;
}

void dbgLevelShow() {
    std::lock_guard lock(levelMutex);
    listLevels(levels);
}

void dbgSetNeedSourceInfo(int on) {
    needSourceInfo = on != 0;
}

void dbgShowNeedSourceInfo() {
    printLine("gNeedSourceInfo = %d", needSourceInfo.load());
}

void dbgSetNeedLock(int on) {
    needLock = on != 0;
}

void dbgShowNeedLock() {
    printLine("gNeedLock = %d", needLock.load());
}
