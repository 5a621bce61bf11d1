#include "core/offered/files/tlvByteOrder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/files/tlvBuf.h"

namespace {

TEST(TlvByteOrder, TurnsNumbersRoundAndBack) {
    constexpr TLV_Tag TEXT = 0x40000005, UNITS = 0x40010005;
    CTlvBuf buffer;
    buffer.reset(eTAG_SYSDATA);
    CTlv entry = buffer.addEncapsTLV(eTAG_AB_ENTRY);
    buffer.addPrimTLV(entry, UNITS, u"\u20AC");
    buffer.addPrimTLV(TEXT, "ab");
    buffer.addChecksum();
    std::vector<uint8_t> bytes(buffer.bytes().begin(), buffer.bytes().end());

    tlvToBigEndian(bytes);
    const std::string expected(
        "\x80\0\0\x03\0\0\0\x2B"
        "\x80\0\0\x01\0\0\0\x0C"
        "\x40\x01\0\x05\0\0\0\x04\x20\xAC\0\0"
        "\x40\0\0\x05\0\0\0\x03"
        "ab\0"
        "\0\x02\0\x01\0\0\0\x04\x5E\x3A\x4B\x7E",
        51);
    EXPECT_EQ(std::string(bytes.begin(), bytes.end()), expected);
    tlvFromBigEndian(bytes);
    EXPECT_THAT(bytes, testing::ElementsAreArray(buffer.bytes()));
}

}  // namespace
