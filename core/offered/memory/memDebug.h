// Helps to find a memory leak. Call these functions instead of new, delete, malloc and free in the suspected code.
// MemDebugReport then prints which lines of the code have allocated memory that was not freed.
#pragma once

#include <cstddef>
#include <cstdint>

void* MemDebugNew(size_t size, const char* file, int line, uint32_t category);
void* MemDebugMalloc(size_t size, const char* file, int line, uint32_t category);
void MemDebugDelete(void* block, const char* file, int line, uint32_t category);
// `block` may point 8 bytes into a block
void MemDebugDeleteOffset(void* block, const char* file, int line, uint32_t category);
void MemDebugFree(void* block, const char* file, int line, uint32_t category);

void MemDebugSetMask(uint32_t categories);  // counts only these categories, a bit for each. Begins anew
void MemDebugReset();
void MemDebugReport();  // prints what was not freed
