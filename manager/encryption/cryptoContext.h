// The state of one protected media stream in one direction: its keys, the address of its packets, and counters.
#pragma once

#include <cstdint>

#include "core/net/ipv6Address.h"
#include "manager/encryption/replayWindow.h"
#include "manager/encryption/srtpSessionKeys.h"

enum class SrtpEncryption { NONE = 0, AES128CTR = 2 };
enum class SrtpAuthentication { NONE = 0, HMAC_SHA1 = 1 };

// IPv4 addresses are in their IPv6-mapped form.
struct CryptoContextParameters {
    uint32_t ssrc = 0;               // the RTP source of the last packet; 0: none yet, or SRTCP that the phone sends
    IPv6Bytes destinationAddress{};  // only of a stream that the phone sends
    uint16_t destinationPort = 0;
    IPv6Bytes sourceAddress{};  // only of a stream that the phone receives
    uint16_t sourcePort = 0;
    SrtpProtocol protocol = SrtpProtocol::SRTP;
    SrtpEncryption encryption = SrtpEncryption::NONE;
    SrtpAuthentication authentication = SrtpAuthentication::NONE;
    uint32_t tagLength = 0;  // bytes; 0: packets have no tag, whatever `authentication` says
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

    // Tells whether a received packet is new; if not, counts it in duplicatePackets or oldPackets. With `update` a new
    // packet is also remembered: set that only once the packet's tag has proved right. `index` is RTPPacketData::index.
    ReplayResult CheckReplayWindow(uint64_t index, bool update);

    const uint32_t id;       // never 0, and never given to another context
    uint32_t partnerId = 0;  // an SRTP context has that of its SRTCP context, and the other way round; 0: none
    CryptoContextParameters stream;

    uint32_t packetsSecured = 0;    // sent, or received and accepted
    uint32_t duplicatePackets = 0;  // received again, and dropped
    uint32_t oldPackets = 0;        // received too late to tell whether they were new, and dropped
    uint32_t verifyFailures = 0;    // received with a wrong tag, and dropped

    // The index of the newest packet, in two parts. CheckReplayWindow updates it for received packets, and
    // PacketProtection for sent ones. For SRTCP that the phone sends, packetsSecured is the next index instead.
    uint32_t rollOverCounter = 0;
    uint16_t sequenceNumber = 0;
    ReplayWindow replayWindow;
};
