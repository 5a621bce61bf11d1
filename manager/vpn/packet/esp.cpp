#include "manager/vpn/packet/esp.h"

#include <openssl/crypto.h>
#include <openssl/rand.h>

namespace {

constexpr size_t ESP_HEADER = 8;      // the SPI and the sequence number
constexpr size_t TRAILER = 2;         // the length of the padding, and the protocol of the content
constexpr size_t MIN_IP_LENGTH = 20;  // the header of the inner packet

// Generates random bytes for many packets at once, since a call of the generator for each packet would take longer than
// the encryption. Returns false if the generator fails.
bool fillIv(std::span<uint8_t> iv) {
    thread_local std::array<uint8_t, 4096> pool;
    thread_local size_t used = pool.size();
    if (iv.size() > pool.size() - used) {
        if (RAND_bytes(pool.data(), static_cast<int>(pool.size())) != 1)
            return false;
        used = 0;
    }
    std::copy_n(pool.begin() + used, iv.size(), iv.begin());
    used += iv.size();
    return true;
}

std::optional<IpsecCounter> refusalOf(const ReplayWindow& window, uint32_t sequence) {
    switch (window.check(sequence)) {
        case ReplayResult::DUPLICATE:
            return IpsecCounter::replayed;
        case ReplayResult::TOO_OLD:
            return IpsecCounter::tooOld;
        default:
            return std::nullopt;
    }
}

// Call only for a packet whose hash is correct.
void accept(ReplayWindow& window, uint32_t sequence) {
    if (window.lastIndex() != 0 && sequence > window.lastIndex() + 1)
        countIpsec(IpsecCounter::probablyLost, static_cast<uint32_t>(sequence - window.lastIndex() - 1));
    window.accept(sequence);
}

bool hasGoodPadding(OctetView padding) {
    return padding.empty() || (padding.front() == 1 && padding.back() == padding.size());
}

constexpr size_t AH_OCTETS = 24;
constexpr size_t AH_ICV_OFFSET = 12;
constexpr uint8_t AH_LENGTH = AH_OCTETS / 4 - 2;

// Hashes the packet with its IP header, except for the fields that routers change.
bool hashWithHeader(PacketBuffer& packet, SaInUse& sa, std::span<uint8_t, ICV_OCTETS> icv) {
    for (const size_t offset : {1, 6, 7, 8, 10, 11})  // type of service, flags and fragment, time to live, checksum
        packet.octets()[offset] = 0;
    return sa.hash({packet.view()}, icv);
}

}  // namespace

bool sealEsp(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa) {
    const size_t block = sa.cipher.blockSize(), padding = (block - (packet.size() + TRAILER) % block) % block;
    const std::span<uint8_t> trailer = packet.addBack(padding + TRAILER);
    for (size_t index = 0; index < padding; index++)
        trailer[index] = static_cast<uint8_t>(index + 1);
    trailer[padding] = static_cast<uint8_t>(padding);
    trailer[padding + 1] = protocol;

    const std::span<uint8_t> plain = packet.octets();
    const std::span<uint8_t> iv = packet.addFront(sa.cipher.ivLength());
    if (!fillIv(iv) || !sa.cipher.apply(iv, plain))
        return false;

    const std::span<uint8_t> numbers = packet.addFront(ESP_HEADER);
    writeNumber(numbers.first(4), sa.agreed.spi);
    writeNumber(numbers.last(4), ++sa.sequence);
    if (sa.hasHash()) {
        const OctetView whole = packet.view();
        if (!sa.hash({whole}, packet.addBack(ICV_OCTETS).first<ICV_OCTETS>()))
            return false;
    }
    sa.count(plain.size());
    protocol = PROTOCOL_ESP;
    return true;
}

std::optional<IpsecCounter> openEsp(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa, SequenceCheck check) {
    const size_t icv = sa.hasHash() ? ICV_OCTETS : 0, header = ESP_HEADER + sa.cipher.ivLength();
    if (packet.size() < header + icv)
        return IpsecCounter::shortEsp;
    OctetReader numbers(packet.view());
    numbers.skip(4);
    const uint32_t sequence = numbers.u32();
    if (check == SequenceCheck::perform)
        if (const auto refusal = refusalOf(sa.replayWindow, sequence))
            return refusal;
    if (sa.hasHash()) {
        const OctetView whole = packet.view();
        if (!sa.hashMatches({whole.first(whole.size() - ICV_OCTETS)}, whole.last(ICV_OCTETS)))
            return IpsecCounter::wrongHash;
        packet.dropBack(ICV_OCTETS);
    }
    const OctetView iv = packet.view().subspan(ESP_HEADER, sa.cipher.ivLength());
    packet.dropFront(header);
    if (packet.size() == 0 || packet.size() % sa.cipher.blockSize() != 0 || !sa.cipher.apply(iv, packet.octets()))
        return IpsecCounter::badLength;
    sa.count(packet.size());

    const uint8_t padding = packet.view()[packet.size() - 2], innerProtocol = packet.view()[packet.size() - 1];
    packet.dropBack(TRAILER);
    const size_t shortest = innerProtocol == PROTOCOL_COMPRESSION ? 0 : MIN_IP_LENGTH;
    if (packet.size() < padding + shortest || !hasGoodPadding(packet.view().last(padding)))
        return IpsecCounter::badTrailer;
    packet.dropBack(padding);
    if (check == SequenceCheck::perform)
        accept(sa.replayWindow, sequence);
    protocol = innerProtocol;
    return std::nullopt;
}

bool sealAh(PacketBuffer& packet, uint8_t& protocol, OuterFields outer, SaInUse& sa) {
    const std::span<uint8_t> header = packet.addFront(AH_OCTETS);
    std::ranges::fill(header, 0);
    header[0] = protocol;
    header[1] = AH_LENGTH;
    writeNumber(header.subspan(4, 4), sa.agreed.spi);
    writeNumber(header.subspan(8, 4), ++sa.sequence);
    protocol = outer.protocol = PROTOCOL_AH;
    packet.addFront(IP_HEADER);
    writeIpHeader(packet.octets(), outer);
    std::array<uint8_t, ICV_OCTETS> icv;
    const bool isDone = hashWithHeader(packet, sa, icv);
    sa.count(packet.size());
    packet.dropFront(IP_HEADER);
    std::ranges::copy(icv, header.begin() + AH_ICV_OFFSET);
    return isDone;
}

std::optional<IpsecCounter> openAh(PacketBuffer& packet, uint8_t& protocol, SaInUse& sa) {
    if (packet.size() < IP_HEADER + AH_OCTETS || packet.view()[IP_HEADER + 1] != AH_LENGTH)
        return IpsecCounter::badAh;
    OctetReader header(packet.view().subspan(IP_HEADER));
    const uint8_t innerProtocol = header.u8();
    header.skip(7);
    const uint32_t sequence = header.u32();
    if (const auto refusal = refusalOf(sa.replayWindow, sequence))
        return refusal;
    const std::span<uint8_t> icv = packet.octets().subspan(IP_HEADER + AH_ICV_OFFSET, ICV_OCTETS);
    std::array<uint8_t, ICV_OCTETS> received, expected;
    std::ranges::copy(icv, received.begin());
    std::ranges::fill(icv, 0);
    if (!hashWithHeader(packet, sa, expected) || CRYPTO_memcmp(received.data(), expected.data(), expected.size()) != 0)
        return IpsecCounter::wrongHash;
    sa.count(packet.size());
    accept(sa.replayWindow, sequence);
    packet.dropFront(IP_HEADER + AH_OCTETS);
    protocol = innerProtocol;
    return std::nullopt;
}
