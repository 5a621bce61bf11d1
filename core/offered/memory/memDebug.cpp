#include "core/offered/memory/memDebug.h"

#include <cstdio>
#include <cstdlib>
#include <map>
#include <new>
#include <string>
#include <unordered_map>

#include "core/offered/locks/syncLock.h"
#include "platform/console/console.h"

namespace {

struct CodePoint {
    unsigned allocations = 0;
    size_t bytes = 0;
};
using CodePoints = std::map<std::pair<std::string, int>, CodePoint>;

struct Allocation {
    CodePoints::iterator from;
    size_t size = 0;
};

struct Counts {
    size_t bytes = 0;
    unsigned allocations = 0, deallocations = 0, untrackedAllocations = 0, untrackedDeallocations = 0;
};

CSyncLock trackerLock;
uint32_t mask = 0xFFFFFFDF;
Counts counts;
CodePoints codePoints;
std::unordered_map<const void*, Allocation> allocations;

void* MemDebugTrack(void* block, size_t size, const char* file, int line, uint32_t category) {
    CSyncLockGuard guard(trackerLock);
    if (!block)
        return block;
    if (!(category & mask)) {
        ++counts.untrackedAllocations;
        return block;
    }
    const auto from = codePoints.try_emplace({file ? file : "", line}).first;
    ++from->second.allocations;
    from->second.bytes += size;
    allocations[block] = {from, size};
    counts.bytes += size;
    ++counts.allocations;
    return block;
}

void MemDebugUntrack(const void* block, const char* file, int line, uint32_t category) {
    CSyncLockGuard guard(trackerLock);
    if (!block) {
        printLine(
            "MemDebug: Attempt to delete pointer with value of 0!, pszFileName = %s  nLineNum = %u  nCategory = %x",
            file ? file : "", line, category);
        return;
    }
    const auto found = allocations.find(block);
    if (found == allocations.end()) {
        ++counts.untrackedDeallocations;
        return;
    }
    const auto [from, size] = found->second;
    from->second.bytes -= size;
    if (--from->second.allocations == 0)
        codePoints.erase(from);
    allocations.erase(found);
    counts.bytes -= size;
    ++counts.deallocations;
}

}  // namespace

void* MemDebugNew(size_t size, const char* file, int line, uint32_t category) {
    return MemDebugTrack(::operator new(size), size, file, line, category);
}

void* MemDebugMalloc(size_t size, const char* file, int line, uint32_t category) {
    return MemDebugTrack(std::malloc(size), size, file, line, category);
}

void MemDebugDelete(void* block, const char* file, int line, uint32_t category) {
    MemDebugUntrack(block, file, line, category);
    ::operator delete(block);
}

void MemDebugDeleteOffset(void* block, const char* file, int line, uint32_t category) {
    constexpr size_t COOKIE_BYTES = 8;
    CSyncLockGuard guard(trackerLock);
    if (block && allocations.contains(static_cast<char*>(block) - COOKIE_BYTES))
        block = static_cast<char*>(block) - COOKIE_BYTES;
    MemDebugDelete(block, file, line, category);
}

void MemDebugFree(void* block, const char* file, int line, uint32_t category) {
    MemDebugUntrack(block, file, line, category);
    std::free(block);
}

void MemDebugSetMask(uint32_t categories) {
    CSyncLockGuard guard(trackerLock);
    mask = categories;
    MemDebugReset();
}

void MemDebugReset() {
    CSyncLockGuard guard(trackerLock);
    counts = {};
    allocations.clear();
    codePoints.clear();
}

void MemDebugReport() {
    CSyncLockGuard guard(trackerLock);
    printLine("MemDebug: Number of bytes currently allocated = %zu", counts.bytes);
    printLine("MemDebug: Cumulative number of allocations = %u", counts.allocations);
    printLine("MemDebug: Cumulative number of de-allocations = %u", counts.deallocations);
    printLine("MemDebug: Cumulative number of untracked allocations = %u", counts.untrackedAllocations);
    printLine("MemDebug: Cumulative number of untracked de-allocations = %u", counts.untrackedDeallocations);
    printLine("MemDebug: Current number of allocations = %u", counts.allocations - counts.deallocations);
    printLine("MemDebug: Number of codepoints with current allocations = %zu", codePoints.size());
    printLine("MemDebug: Codepoints with current allocations:");
    printLine("Filename                                                 Line# #Alloc #Bytes\n%s",
              std::string(76, '=').c_str());
    for (const auto& [where, outstanding] : codePoints)
        printLine("%-56s %-5d %-6u %-6zu", where.first.c_str(), where.second, outstanding.allocations,
                  outstanding.bytes);
}
