/*
 * Compresses and decompresses octets with the LZS functions, using buffers of fixed size. Most
 * checks send data through both directions; one reads a given stream, so that an error common to
 * both directions would still show. The helpers turn a failure into an empty result.
 */
#include <gmock/gmock.h>

#include <numeric>

#include "manager/vpn/packet/lzs.h"

namespace {

using Octets = std::vector<uint8_t>;

Octets fromHex(std::string_view hex) {
    Octets octets;
    for (; hex.size() >= 2; hex.remove_prefix(2))
        octets.push_back(static_cast<uint8_t>(std::stoi(std::string(hex.substr(0, 2)), nullptr, 16)));
    return octets;
}

Octets decompressed(OctetView packet) {
    Octets plain(4096);
    plain.resize(stac_decompress(packet, plain).value_or(0));
    return plain;
}

Octets compressed(OctetView plain) {
    // Twice the largest input, since LZS spends 9 bits on an octet that it cannot match and the
    // output may grow.
    Octets packet(8192);
    packet.resize(stac_compress(plain, packet).value_or(0));
    return packet;
}

Octets repeated(std::string_view text, int times) {
    Octets octets;
    for (; times > 0; times--)
        octets.insert(octets.end(), text.begin(), text.end());
    return octets;
}

TEST(Lzs, readsAnotherEncodersStream) {
    EXPECT_EQ(decompressed(fromHex("3a1a0ca20381a0de6ec318afffffffffffffffffffcc00")), repeated("the phone ", 30));
}

TEST(Lzs, givesBackWhatItTook) {
    Octets counting(300), mixed;
    // The values wrap after 255, so the last 44 octets repeat those 256 places before. That is too
    // far for the short 7-bit offset of LZS.
    std::iota(counting.begin(), counting.end(), 0);
    for (unsigned number = 1; mixed.size() < 4096; number = number * 1103515245 + 12345)
        mixed.insert(mixed.end(), number >> 28, static_cast<uint8_t>(number >> 20));
    mixed.resize(4096);
    for (const Octets& plain : {repeated("the phone ", 30), repeated("a", 1500), counting, mixed, Octets{}, Octets{7}})
        EXPECT_EQ(decompressed(compressed(plain)), plain);
    EXPECT_LT(compressed(repeated("the phone ", 30)).size(), 30);
}

TEST(Lzs, refusesDamage) {
    const Octets good = compressed(repeated("the phone ", 30));
    Octets small(100);
    EXPECT_FALSE(stac_decompress(good, small));                                    // exceeds the buffer
    EXPECT_FALSE(stac_decompress(OctetView(good).first(good.size() - 2), small));  // no end marker
    // The bits 11 start a match with a short offset and 0000001 gives the distance 1, but nothing
    // has been written yet.
    EXPECT_FALSE(stac_decompress(fromHex("c0ff"), small));                         // refers to data before the start
    // The output does not fit into 10 octets, so the compressor must give up instead of writing
    // past them.
    EXPECT_FALSE(stac_compress(repeated("the phone ", 30), std::span(small).first(10)));
}

}  // namespace
