// An SA in use: one direction of ESP, AH or compression, with its cipher, hash, sequence numbers and traffic. Only the
// task "nf_data_tsk" uses it; other tasks may read `agreed` and `octets`.
#pragma once

#include <atomic>
#include <memory>

#include "manager/encryption/hmac.h"
#include "manager/encryption/replayWindow.h"
#include "manager/vpn/packet/packetCipher.h"

constexpr size_t ICV_OCTETS = 12;  // the truncated hash in a packet, its "integrity check value"

class SaInUse {
public:
    // Returns nullptr if ESP has no cipher, AH has no hash, a key does not fit its algorithm, or OpenSSL fails.
    static std::unique_ptr<SaInUse> of(const IpsecSa& agreed, PacketCipher::Direction direction);

    // Both hash the parts one after the other. `hash` writes the result to `icv`, and `hashMatches` compares it with
    // `icv`. Both return false if hasHash() is false or OpenSSL fails.
    bool hash(std::initializer_list<OctetView> parts, std::span<uint8_t, ICV_OCTETS> icv);
    bool hashMatches(std::initializer_list<OctetView> parts, OctetView icv);
    bool hasHash() const { return agreed.hash != IpsecHash::none; }

    void count(size_t carried) { octets += carried; }

    const IpsecSa agreed;
    PacketCipher cipher;
    uint32_t sequence = 0;           // of the last packet sent
    ReplayWindow replayWindow{128};  // for the packets received
    std::atomic<uint64_t> octets{0};

private:
    explicit SaInUse(const IpsecSa& sa) : agreed(sa) {}

    Hmac m_hmac;
};
