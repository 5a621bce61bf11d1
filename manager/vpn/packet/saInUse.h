// An SA in use for one direction: its cipher, its hash, its sequence numbers, and how much it has carried. Its protocol
// is ESP, AH or compression. Only the task "nf_data_tsk" uses it; other tasks may read `agreed` and `octets`.
#pragma once

#include <atomic>
#include <memory>

#include "manager/encryption/hmac.h"
#include "manager/encryption/replayWindow.h"
#include "manager/vpn/packet/packetCipher.h"

constexpr size_t ICV_OCTETS = 12;  // how much of its hash a packet carries, as its "integrity check value"

class SaInUse {
public:
    // Null: ESP has no cipher, AH has no hash, a key does not fit its algorithm, or OpenSSL has failed.
    static std::unique_ptr<SaInUse> of(const IpsecSa& agreed, PacketCipher::Direction direction);

    // Both hash the parts one after the other. `hash` writes the result to `icv`, and `hashMatches` compares the result
    // with `icv`. Both are false when hasHash() is false or OpenSSL has failed.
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
