// The state of one SRTP or SRTCP stream in one direction: its keys, addresses and counters.
#pragma once

#include <cstdint>

#include "core/net/ipv6Address.h"
#include "manager/encryption/replayWindow.h"
#include "manager/encryption/srtpSessionKeys.h"

enum class SrtpEncryption { NONE = 0, AES128CTR = 2 };
enum class SrtpAuthentication { NONE = 0, HMAC_SHA1 = 1 };

// IPv4 addresses are stored as IPv4-mapped IPv6 addresses.
struct CryptoContextParameters {
    uint32_t ssrc = 0;               // of the last packet; 0 before the first one, and for SRTCP that the phone sends
    IPv6Bytes destinationAddress{};  // only for a stream that the phone sends
    uint16_t destinationPort = 0;
    IPv6Bytes sourceAddress{};  // only for a stream that the phone receives
    uint16_t sourcePort = 0;
    SrtpProtocol protocol = SrtpProtocol::SRTP;
    SrtpEncryption encryption = SrtpEncryption::NONE;
    SrtpAuthentication authentication = SrtpAuthentication::NONE;
    uint32_t tagLength = 0;  // in bytes; 0 if packets have no tag, regardless of `authentication`
    u128 masterKey{};
    SrtpSalt masterSalt{};
    uint32_t replayWindowSize = ReplayWindow::DEFAULT_SIZE;
};

class CryptoContext {
public:
    CryptoContext(uint32_t contextId, const CryptoContextParameters& parameters);
    ~CryptoContext();
    CryptoContext(const CryptoContext&) = delete;
    CryptoContext& operator=(const CryptoContext&) = delete;

    // Checks whether a received packet is new; if not, counts it in duplicatePackets or oldPackets. `update` also
    // records a new packet: set it only after the packet's tag has been verified. `index` is RTPPacketData::index.
    ReplayResult CheckReplayWindow(uint64_t index, bool update);

    const uint32_t id;       // never 0, and never reused
    uint32_t partnerId = 0;  // the SRTCP context of an SRTP context, and vice versa; 0 if there is none
    CryptoContextParameters stream;

    uint32_t packetsSecured = 0;    // sent, or received and accepted
    uint32_t duplicatePackets = 0;  // received again, and dropped
    uint32_t oldPackets = 0;        // received, but older than the replay window, and dropped
    uint32_t verifyFailures = 0;    // received with a wrong tag, and dropped

    // The index of the newest packet, in two parts. CheckReplayWindow updates it for received packets, and
    // PacketProtection for sent ones. SRTCP that the phone sends uses packetsSecured as the next index instead.
    uint32_t rollOverCounter = 0;
    uint16_t sequenceNumber = 0;
    ReplayWindow replayWindow;
};
