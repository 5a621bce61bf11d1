#include "platform/h323/q931/tpkt.h"

#include <gtest/gtest.h>

namespace {

using Octets = std::vector<uint8_t>;

TEST(Tpkt, FramesAreReadAgainFromSingleOctets) {
    const Octets stream{3, 0, 0, 7, 1, 0xAA, 0xBB, 3, 0, 0, 6, 2, 0xCC};
    TpktReader reader(TpktFormat::WithKind);
    Octets again;
    for (const uint8_t& octet : stream) {
        reader.add({&octet, 1});
        if (const auto frame = reader.next())
            for (const uint8_t framed : buildTpktFrame(TpktFormat::WithKind, frame->kind, frame->message))
                again.push_back(framed);
    }
    EXPECT_EQ(again, stream);
    EXPECT_EQ(buildTpktFrame(TpktFormat::Plain, TpktKind::Q931, Octets{0xCC}), (Octets{3, 0, 0, 5, 0xCC}));
}

TEST(Tpkt, NothingIsReadBehindABadHeader) {
    for (const Octets& header :
         {Octets{2, 0, 0, 5, 2}, Octets{3, 0, 0, 4, 2}, Octets{3, 0, 0x10, 6, 2}, Octets{3, 0, 0, 5, 7}}) {
        TpktReader reader(TpktFormat::WithKind);
        reader.add(header);
        reader.add(Octets{3, 0, 0, 6, 2, 0xCC});
        EXPECT_FALSE(reader.next());
        EXPECT_TRUE(reader.failed());
    }
}

}  // namespace
