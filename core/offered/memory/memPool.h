// Allocates memory for short-lived buffers from eight pools with fixed block sizes, or from the heap if no pool has a
// suitable block.
//
// Thread-safe; a task may free the blocks of another one. Blocks are aligned to 8 bytes.
#pragma once

#include <cstdint>
#include <span>

void MemPoolInit();  // creates the pools; optional, since the first allocation does so, too

// `file` and `line` are ignored. Returns nullptr if there is no memory left.
void* MemPoolAlloc(const char* file, int line, unsigned size);
void MemPoolFree(const char* file, int line, void* block);  // `block` may be nullptr

struct MemPoolState {
    uint16_t blockSize = 0;
    uint16_t total = 0;
    uint16_t free = 0;
    uint16_t lowWater = 0;  // the smallest number of free blocks so far
    uint32_t allocations = 0;
    uint32_t releases = 0;
};
std::span<const MemPoolState> MemPoolGetPools();  // the values may change while you read them

void MemPoolPrintStats(bool showFreeIndices = false);  // logs with CLogger, but prints the indices on the console

void memmoveBytes(const void* source, void* destination, unsigned count);  // unlike memmove, has the source first
