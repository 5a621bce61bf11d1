#include <gtest/gtest.h>

#include "platform/octets/octetWriter.h"

namespace {

TEST(Octets, GoOutInNetworkOrderAndNothingIsReadBeyondTheEnd) {
    OctetWriter writer;
    writer.u16(0).u24(0x010203).littleEndian(0x0405, 2).padToMultipleOf(4).setNumber(0, writer.size(), 2);
    EXPECT_EQ(textOf(writer.view()), std::string_view("\0\10\1\2\3\5\4\0", 8));

    OctetReader reader(writer.view());
    EXPECT_EQ(reader.u16(), 8);
    OctetReader inner = reader.part(3);
    EXPECT_EQ(inner.u32(), 0u);
    EXPECT_TRUE(inner.failed());
    EXPECT_EQ(reader.littleEndian(2), 0x0405u);
    EXPECT_FALSE(reader.failed());
    EXPECT_TRUE(reader.part(SIZE_MAX).failed());
    EXPECT_TRUE(reader.failed() && reader.atEnd());
}

}  // namespace
