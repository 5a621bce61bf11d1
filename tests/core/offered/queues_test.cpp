/*
 * Checks a ring buffer queue with fixed or growing capacity, a table of slots, and a byte buffer.
 * The tests concentrate on the limits: full, empty, wrapped, and a source that overlaps the
 * target.
 */
#include <gtest/gtest.h>

#include "core/offered/containers/buffer.h"
#include "core/offered/containers/fifo.h"
#include "core/offered/containers/table.h"

namespace {

TEST(Fifo, RefusesOrGrowsWhenFull) {
    CFifo<int> fixed(2, false);
    // A successful push returns the position of the item in the queue, counted from 0; -1 means it
    // was full.
    EXPECT_EQ(fixed.push(1), 0);
    EXPECT_EQ(fixed.push(2), 1);
    EXPECT_EQ(fixed.push(3), -1);
    EXPECT_EQ(fixed.pop(), 1);
    EXPECT_EQ(fixed.push(3), 0);
    EXPECT_EQ(fixed.count(), 2);

    CMutexFifo<int> growing(2, true);
    for (int item : {1, 2})
        growing.push(item);
    growing.pop();
    growing.push(3);  // the ring buffer has wrapped
    EXPECT_EQ(growing.push(4), 2);
    EXPECT_EQ(growing.capacity(), 4);
    // The items must keep their order when the wrapped ring grows from 2 to 4. The final 0 is what
    // pop gives on an empty queue.
    for (int item : {2, 3, 4, 0})
        EXPECT_EQ(growing.pop(), item);
    EXPECT_EQ(CFifo<int>(0, true).push(1), -1);
}

TEST(Table, FillsTheFirstFreeSlot) {
    CTable<int> table(3);
    for (int value : {5, 6, 7})
        table.add(value);
    EXPECT_EQ(table.add(8), -1);
    table.removeAt(1);
    EXPECT_EQ(table.add(8), 1);
    // No slot holds 9, so nothing is freed and the table stays full.
    table.remove(9);
    EXPECT_TRUE(table.isFull());
}

TEST(Buffer, AppendsAPartOfItself) {
    CBuffer buffer;
    buffer.Copy("ab", 2);
    // The source lies in the buffer's own memory, so it has to stay readable while the buffer
    // grows.
    buffer.Append(buffer.data(), buffer.size());
    EXPECT_EQ(std::string(buffer.data(), buffer.data() + buffer.size()), "abab");
}

}  // namespace
