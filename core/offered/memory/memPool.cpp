#include "core/offered/memory/memPool.h"

#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <memory>
#include <numeric>
#include <vector>

#include "core/offered/locks/syncLock.h"
#include "core/offered/log/logger.h"
#include "platform/console/console.h"

namespace {

// Precedes every block, and identifies the pool that it belongs to.
struct Header {
    enum Magic : uint16_t { POOL = 0xABCD, HEAP = 0xDEAD };
    enum State : uint16_t { IN_USE = 0x5555, FREE = 0xAAAA };
    uint16_t magic;
    uint16_t state;
    uint16_t index;
    uint16_t pool;
};
static_assert(sizeof(Header) == 8);

constexpr struct {
    uint16_t blockSize;
    uint16_t blocks;
} poolTable[] = {{32, 256}, {64, 256}, {128, 256}, {256, 128}, {512, 128}, {1024, 128}, {2048, 128}, {4096, 128}};
constexpr uint16_t POOLS = std::size(poolTable);

struct Pools {
    CSyncLock lock;
    MemPoolState states[POOLS];
    std::vector<uint16_t> freeIndices[POOLS];
    std::unique_ptr<uint64_t[]> areas[POOLS];
    unsigned allocates = 0, deallocates = 0, heapAllocates = 0, heapDeallocates = 0, deallocateErrors = 0;

    Pools() {
        for (uint16_t pool = 0; pool < POOLS; ++pool) {
            const auto [blockSize, blocks] = poolTable[pool];
            states[pool] = {blockSize, blocks, blocks, blocks};
            freeIndices[pool].resize(blocks);
            std::iota(freeIndices[pool].begin(), freeIndices[pool].end(), 0);
            areas[pool] = std::make_unique<uint64_t[]>(blocks * (blockSize + sizeof(Header)) / sizeof(uint64_t));
        }
    }

    Header* header(uint16_t pool, uint16_t index) {
        return reinterpret_cast<Header*>(&areas[pool][index * (states[pool].blockSize / sizeof(uint64_t) + 1)]);
    }

    Header* take(unsigned size) {
        for (uint16_t pool = 0; pool < POOLS; ++pool) {
            MemPoolState& state = states[pool];
            if (state.blockSize < size || state.free == 0)
                continue;
            const uint16_t index = freeIndices[pool].back();
            freeIndices[pool].pop_back();
            state.lowWater = std::min(state.lowWater, --state.free);
            ++state.allocations;
            ++allocates;
            return new (header(pool, index)) Header{Header::POOL, Header::IN_USE, index, pool};
        }
        return nullptr;
    }

    void release(Header* block) {
        MemPoolState& state = states[block->pool];
        freeIndices[block->pool].push_back(block->index);
        ++state.free;
        ++state.releases;
        ++deallocates;
        block->state = Header::FREE;
    }
};

Pools& pools() {
    static Pools all;
    return all;
}

void printIndices(const std::vector<uint16_t>& indices) {
    std::printf("\tFree Indices: [");
    for (uint16_t index : indices)
        std::printf("%d,", index);
    printLine("]");
}

}  // namespace

void MemPoolInit() {
    pools();
}

void* MemPoolAlloc(const char*, int, unsigned size) {
    Pools& all = pools();
    CSyncLockGuard guard(all.lock);
    Header* header = all.take(size);
    if (!header) {
        void* memory = std::malloc(sizeof(Header) + size);
        if (!memory)
            return nullptr;
        header = new (memory) Header{Header::HEAP, Header::IN_USE, 0, 0};
        ++all.heapAllocates;
    }
    return header + 1;
}

void MemPoolFree(const char*, int, void* block) {
    if (!block)
        return;
    Pools& all = pools();
    CSyncLockGuard guard(all.lock);
    Header* header = static_cast<Header*>(block) - 1;
    if (header->state != Header::IN_USE)
        return;
    if (header->magic == Header::POOL) {
        all.release(header);
    } else if (header->magic == Header::HEAP) {
        header->state = Header::FREE;
        std::free(header);
        ++all.heapDeallocates;
    } else {
        ++all.deallocateErrors;
    }
}

std::span<const MemPoolState> MemPoolGetPools() {
    return pools().states;
}

void MemPoolPrintStats(bool showFreeIndices) {
    Pools& all = pools();
    CSyncLockGuard guard(all.lock);
    const auto print = [](const wchar_t* format, auto... values) {
        Utils::CLogger::GetInstance().DebugW(Utils::CLogger::CORE, format, values...);
    };
    print(L"Pool#   Blk Size    Total    Free   Allocs  Deallocs  Low WM\n");
    print(L"------------------------------------------------------------\n");
    for (int pool = 0; pool < POOLS; ++pool) {
        const MemPoolState& state = all.states[pool];
        print(L"  %-8d %-9d %-7d %-8d %-8d %-7d %-d\n", pool, state.blockSize, state.total, state.free,
              state.allocations, state.releases, state.lowWater);
        if (showFreeIndices)
            printIndices(all.freeIndices[pool]);
    }
    print(
        L"\n\nStats:\n\tAllocates        = %d\n\tDeAllocates      = %d\n\tHeapAllocates    = %d\n"
        L"\tHeapDeAllocates  = %d\n\tDeAllocateErrors = %d\n",
        all.allocates, all.deallocates, all.heapAllocates, all.heapDeallocates, all.deallocateErrors);
}

void memmoveBytes(const void* source, void* destination, unsigned count) {
    std::memmove(destination, source, count);
}
