// Counts outstanding allocations by the line that made them, for hunting a leak: call these in place of new, delete,
// malloc and free where it is suspected, then MemDebugReport.
#pragma once

#include <cstddef>
#include <cstdint>

void* MemDebugNew(size_t size, const char* file, int line, uint32_t category);
void* MemDebugMalloc(size_t size, const char* file, int line, uint32_t category);
void MemDebugDelete(void* block, const char* file, int line, uint32_t category);
void MemDebugDeleteOffset(void* block, const char* file, int line, uint32_t category);  // or 8 bytes into one
void MemDebugFree(void* block, const char* file, int line, uint32_t category);

void MemDebugSetMask(uint32_t categories);  // follow only these, and start anew
void MemDebugReset();
void MemDebugReport();  // prints what is outstanding
