// Blocks of fixed sizes for short-lived buffers, taken from eight pools; what does not fit there comes from the heap.
//
// Blocks are aligned to 8 bytes. Any task may take one and give back another's.
#pragma once

#include <cstdint>
#include <span>

void MemPoolInit();  // else the first use builds the pools

// The file and the line name the caller, for debuggers.
void* MemPoolAlloc(const char* file, int line, unsigned size);
void MemPoolFree(const char* file, int line, void* block);  // null, or a pool block given back already: nothing

struct MemPoolState {
    uint16_t blockSize = 0;
    uint16_t total = 0;
    uint16_t free = 0;
    uint16_t lowWater = 0;  // the fewest free blocks there ever were
    uint32_t allocations = 0;
    uint32_t releases = 0;
};
std::span<const MemPoolState> MemPoolGetPools();  // to look at; they change under way

void MemPoolPrintStats(bool showFreeIndices = false);  // to the category logger; the indices to the console

void memmoveBytes(const void* source, void* destination, unsigned count);  // they may overlap
