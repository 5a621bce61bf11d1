// An SA that encrypts or decrypts packets: its ciphers, its sequence numbers, and how much it has carried. Only the
// task "nf_data_tsk" uses it; other tasks may read `octets`.
#pragma once

#include <atomic>
#include <memory>

#include "manager/encryption/hmac.h"
#include "manager/encryption/replayWindow.h"
#include "manager/vpn/packet/packetCipher.h"

constexpr size_t ICV_OCTETS = 12;  // a packet contains this part of its hash ("integrity check value")

class SaInUse {
public:
    // Null: the keys do not fit the algorithms.
    static std::unique_ptr<SaInUse> of(const IpsecSa& agreed, PacketCipher::Direction direction);

    // Both hash the parts one after the other. `hash` writes the result, and is false if OpenSSL has failed.
    // `hashMatches` compares it.
    bool hash(std::initializer_list<OctetView> parts, std::span<uint8_t, ICV_OCTETS> icv);
    bool hashMatches(std::initializer_list<OctetView> parts, OctetView icv);
    bool hasHash() const { return agreed.hash != IpsecHash::none; }

    void count(size_t carried) { octets += carried; }

    const IpsecSa agreed;
    PacketCipher cipher;
    uint32_t sequence = 0;   // number of the last packet sent
    ReplayWindow seen{128};  // numbers of the packets received
    std::atomic<uint64_t> octets{0};

private:
    explicit SaInUse(const IpsecSa& sa) : agreed(sa) {}

    Hmac m_hmac;
};
