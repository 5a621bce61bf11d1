// Finds memory leaks. In the suspected code, call these functions instead of operator new, operator delete, malloc and
// free. They call no constructors or destructors. MemDebugReport then prints the lines of code whose allocations were
// not freed.
//
// `file` and `line` are those of the call. `category` is a bit that the caller assigns to a part of the code.
#pragma once

#include <cstddef>
#include <cstdint>

void* MemDebugNew(size_t size, const char* file, int line, uint32_t category);
void* MemDebugMalloc(size_t size, const char* file, int line, uint32_t category);
void MemDebugDelete(void* block, const char* file, int line, uint32_t category);
// Frees an array from MemDebugNew. `block` may also point to the first object after an array cookie, the 8 bytes in
// which the compiler stores the number of objects, if the allocation was tracked (see MemDebugSetMask).
void MemDebugDeleteOffset(void* block, const char* file, int line, uint32_t category);
void MemDebugFree(void* block, const char* file, int line, uint32_t category);

// Calls MemDebugReset(), and then tracks only these categories. By default, all except 0x20 are tracked.
void MemDebugSetMask(uint32_t categories);
void MemDebugReset();   // stops tracking all earlier allocations
void MemDebugReport();  // prints the tracked allocations that were not freed
