// One SA at work: a protocol of a pair in one direction, with its keys ready and what it has carried so far. Only the
// task that handles the packets uses it; others read the count of octets.
#pragma once

#include <atomic>
#include <memory>

#include "manager/encryption/hmac.h"
#include "manager/encryption/replayWindow.h"
#include "manager/vpn/packet/packetCipher.h"

constexpr size_t ICV_OCTETS = 12;  // of the hash, what goes with the packet

class SaInUse {
public:
    // None for keys or algorithms that do not go together.
    static std::unique_ptr<SaInUse> of(const IpsecSa& agreed, PacketCipher::Direction direction);

    // Of the parts as if they lay in a row.
    bool hash(std::initializer_list<OctetView> parts, std::span<uint8_t, ICV_OCTETS> icv);
    bool hashMatches(std::initializer_list<OctetView> parts, OctetView icv);
    bool hasHash() const { return agreed.hash != IpsecHash::none; }

    void count(size_t carried) { octets += carried; }

    const IpsecSa agreed;
    PacketCipher cipher;
    uint32_t sequence = 0;   // the last one sent
    ReplayWindow seen{128};  // those received
    std::atomic<uint64_t> octets{0};

private:
    explicit SaInUse(const IpsecSa& sa) : agreed(sa) {}

    Hmac m_hmac;
};
