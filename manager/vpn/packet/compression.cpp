#include "manager/vpn/packet/compression.h"

#include "manager/vpn/packet/lzs.h"

namespace {

constexpr size_t HEADER = 4;
constexpr size_t MIN_LENGTH = 300, MAX_LENGTH = 4096;

}  // namespace

void compress(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa) {
    if (packet.size() < MIN_LENGTH || packet.size() > MAX_LENGTH)
        return;
    std::array<uint8_t, MAX_LENGTH> compressed;
    const auto length = stac_compress(packet.view(), std::span(compressed).first(packet.size() - HEADER - 1));
    if (!length)
        return;
    std::ranges::copy(std::span(compressed).first(*length), packet.octets().begin());
    packet.dropBack(packet.size() - *length);
    const std::span<uint8_t> header = packet.addFront(HEADER);
    header[0] = protocol;
    header[1] = 0;
    writeNumber(header.last(2), sa.agreed.spi);
    protocol = PROTOCOL_COMPRESSION;
    sa.count(*length);
    countIpsec(IpsecCounter::sentCompressed);
}

std::optional<IpsecCounter> decompress(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa) {
    if (packet.size() <= HEADER)
        return IpsecCounter::badCompressionHeader;
    OctetReader header(packet.view());
    const uint8_t innerProtocol = header.u8();
    header.skip(1);
    if (header.u16() != (sa.agreed.spi & 0xffff))
        return IpsecCounter::wrongCpi;
    packet.dropFront(HEADER);
    std::array<uint8_t, MAX_LENGTH> plain;
    const auto length = stac_decompress(packet.view(), plain);
    if (!length)
        return IpsecCounter::badCompression;
    sa.count(packet.size());
    packet.assign(std::span(plain).first(*length));
    protocol = innerProtocol;
    countIpsec(IpsecCounter::receivedCompressed);
    return std::nullopt;
}
