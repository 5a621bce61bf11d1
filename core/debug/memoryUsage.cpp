#include "core/debug/memoryUsage.h"

#include <malloc.h>

#include <atomic>

#include "platform/console/console.h"

namespace {
std::atomic<bool> enabled{false};
}  // namespace

void printMemUsage() {
    if (!enabled)
        return;
    const struct mallinfo2 heap = mallinfo2();
    printLine("memusage: %zu,%zu,%zu,%zu,%zu,%zu,%zu,%zu,%zu,%zu", heap.arena, heap.ordblks, heap.smblks, heap.hblks,
              heap.hblkhd, heap.usmblks, heap.fsmblks, heap.uordblks, heap.fordblks, heap.keepcost);
}

void dbgSetMemUsage(int on) {
    enabled = on != 0;
}
