/*
 * Checks the fixed-size block pools and the allocation tracker. The pool counters belong to the
 * whole process, so the tests compare them with earlier values or rely on all blocks having been
 * given back. The tracker is judged by the report it prints.
 */
#include <gtest/gtest.h>

#include "core/offered/memory/memDebug.h"
#include "core/offered/memory/memPool.h"

namespace {

TEST(MemPool, TakesTheSmallestBlockThatIsFree) {
    const auto pools = MemPoolGetPools();
    const uint32_t releasesBefore = pools[0].releases;
    // Even a request for 0 bytes takes a block. The first pool serves up to 32 bytes, so 33 go to
    // the second.
    void* smallest = MemPoolAlloc("", 0, 0);
    void* next = MemPoolAlloc("", 0, 33);
    EXPECT_EQ(pools[0].free, 255);
    EXPECT_EQ(pools[1].free, 255);
    MemPoolFree("", 0, next);
    MemPoolFree("", 0, smallest);
    // Freeing a block twice, or a null pointer, changes nothing: the release count rises by one in
    // all.
    MemPoolFree("", 0, smallest);
    MemPoolFree("", 0, nullptr);
    EXPECT_EQ(pools[0].releases, releasesBefore + 1);

    std::vector<void*> blocks;
    // The first pool has 256 blocks, so the last of these 257 requests moves on to the second
    // pool.
    for (int i = 0; i < 257; ++i)
        blocks.push_back(memset(MemPoolAlloc("", 0, 32), i, 32));
    EXPECT_EQ(pools[0].free, 0);
    EXPECT_EQ(pools[1].free, 255);
    blocks.push_back(memset(MemPoolAlloc("", 0, 5000), 0, 5000));
    for (void* block : blocks)
        MemPoolFree("", 0, block);
    EXPECT_EQ(pools[0].free, 256);
    // The low-water mark keeps the smallest number of free blocks seen, even after all have come
    // back.
    EXPECT_EQ(pools[0].lowWater, 0);
}

TEST(MemDebug, ReportsWhatIsOutstanding) {
    MemDebugSetMask(1);
    void* kept = MemDebugMalloc(100, "leak.cpp", 7, 1);
    MemDebugFree(MemDebugMalloc(50, "sound.cpp", 8, 1), "sound.cpp", 9, 1);
    // The last argument is checked against the mask set above. 2 is not in it, so this allocation
    // is counted as untracked.
    MemDebugDelete(MemDebugNew(10, "other.cpp", 1, 2), "other.cpp", 2, 2);
    // The pointer lies 8 bytes into the block, and the tracker must still find its entry.
    // Otherwise sound.cpp would appear in the report.
    MemDebugDeleteOffset(static_cast<char*>(MemDebugNew(24, "sound.cpp", 3, 1)) + 8, "sound.cpp", 4, 1);
    testing::internal::CaptureStdout();
    MemDebugReport();
    const std::string report = testing::internal::GetCapturedStdout();
    EXPECT_NE(report.find("currently allocated = 100\n"), std::string::npos);
    EXPECT_NE(report.find("untracked allocations = 1\n"), std::string::npos);
    EXPECT_NE(report.find("leak.cpp"), std::string::npos);
    EXPECT_EQ(report.find("sound.cpp"), std::string::npos);
    MemDebugFree(kept, "leak.cpp", 8, 1);
}

}  // namespace
