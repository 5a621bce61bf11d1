// One protected media stream in one direction: its keys, the addresses by which its packets are recognised, and what
// has passed so far.
#pragma once

#include <cstdint>

#include "core/net/ipv6Address.h"
#include "manager/encryption/replayWindow.h"
#include "manager/encryption/srtpSessionKeys.h"

enum class SrtpEncryption { NONE = 0, AES128CTR = 2 };
enum class SrtpAuthentication { NONE = 0, HMAC_SHA1 = 1 };

// What a context is made from. An IPv4 address stands in its mapped form, so that a stream is found in every IP mode.
struct CryptoContextParameters {
    uint32_t ssrc = 0;               // 0 until the first authenticated packet tells it
    IPv6Bytes destinationAddress{};  // of a stream that is sent
    uint16_t destinationPort = 0;
    IPv6Bytes sourceAddress{};  // of a stream that is received
    uint16_t sourcePort = 0;
    SrtpProtocol protocol = SrtpProtocol::SRTP;
    SrtpEncryption encryption = SrtpEncryption::NONE;
    SrtpAuthentication authentication = SrtpAuthentication::NONE;
    uint32_t tagLength = 0;  // bytes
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

    // The receiver asks before it verifies a packet and again, updating, once the packet has proved genuine.
    ReplayResult CheckReplayWindow(uint64_t index, bool update);

    const uint32_t id;       // never 0, never used again
    uint32_t partnerId = 0;  // of the SRTCP context that belongs to an SRTP one, and back; 0 for none
    CryptoContextParameters stream;

    uint32_t packetsSecured = 0;
    uint32_t duplicatePackets = 0;
    uint32_t oldPackets = 0;
    uint32_t verifyFailures = 0;

    uint32_t rollOverCounter = 0;  // of the last packet, with its sequence number; kept by the sender, and for the
    uint16_t sequenceNumber = 0;   // receiver by CheckReplayWindow
    ReplayWindow replayWindow;
};
