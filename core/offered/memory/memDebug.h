// Helps to find a memory leak. Call these functions instead of operator new, operator delete, malloc and free in the
// suspected code. They call no constructors or destructors. MemDebugReport then prints which lines of the code have
// allocated memory that was not freed.
//
// `file` and `line` are those of the call. A category is a bit that the caller chooses for a part of the code.
#pragma once

#include <cstddef>
#include <cstdint>

void* MemDebugNew(size_t size, const char* file, int line, uint32_t category);
void* MemDebugMalloc(size_t size, const char* file, int line, uint32_t category);
void MemDebugDelete(void* block, const char* file, int line, uint32_t category);
// Frees an array from MemDebugNew. If its allocation was counted (see MemDebugSetMask), `block` may also be its first
// object, 8 bytes further on.
void MemDebugDeleteOffset(void* block, const char* file, int line, uint32_t category);
void MemDebugFree(void* block, const char* file, int line, uint32_t category);

// Resets, and then counts only these categories. Before the first call, all count but 0x20.
void MemDebugSetMask(uint32_t categories);
void MemDebugReset();   // blocks that were allocated before no longer count
void MemDebugReport();  // prints what was not freed
