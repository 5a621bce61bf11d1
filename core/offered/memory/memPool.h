// Gives out memory for short-lived buffers. The blocks come from eight pools with a fixed size each, or from the heap
// if no pool has a suitable one.
//
// Any task may call, and may free blocks of another task. Blocks are aligned to 8 bytes.
#pragma once

#include <cstdint>
#include <span>

void MemPoolInit();  // makes the pools. Without this call the first use makes them

// File and line are ignored. Null: there is no memory left.
void* MemPoolAlloc(const char* file, int line, unsigned size);
void MemPoolFree(const char* file, int line, void* block);  // `block`: null, or one that is not free yet

struct MemPoolState {
    uint16_t blockSize = 0;
    uint16_t total = 0;
    uint16_t free = 0;
    uint16_t lowWater = 0;  // the smallest number of free blocks so far
    uint32_t allocations = 0;
    uint32_t releases = 0;
};
std::span<const MemPoolState> MemPoolGetPools();  // the values may change while you read them

void MemPoolPrintStats(bool showFreeIndices = false);  // logs by CLogger; prints the indices on the console

void memmoveBytes(const void* source, void* destination, unsigned count);  // unlike memmove, takes the source first
