/*
 * Checks that packets are played by sequence number, that the last one is repeated across a gap,
 * and that a run of late packets is finally taken for a new stream.
 */
#include "manager/audio/offered/jitterBufferList.h"

#include <gtest/gtest.h>

TEST(JitterBufferList, BridgesAGapAndFollowsAStreamThatBeginsAnew) {
    jitterBufferList list;
    const auto insert = [&](uint16_t sequence) { return list.Insert({sequence, sequence * 160u}); };
    EXPECT_TRUE(insert(14) && insert(10));
    EXPECT_FALSE(insert(14));
    // Packets 11 to 13 are missing, so 10 is played three more times before 14.
    for (const int expected : {10, 10, 10, 10, 14})
        EXPECT_EQ(list.getNextForPlaying()->sequence, expected);
    EXPECT_EQ(list.getNextForPlaying(), nullptr);

    for (const int late : {1, 2, 3, 4, 5})
        EXPECT_FALSE(insert(late));
    EXPECT_TRUE(insert(6));
    EXPECT_EQ(list.getNextForPlaying()->sequence, 6);
}
