// An RTP session. It handles every packet between the DSP and the network, in both directions: encrypts or decrypts it,
// checks it and counts it.
//
// This is done in the DSP's own task, because waking another task for each packet would cost more than the work itself.
#pragma once

#include "manager/audio/audio/mediaMessages.h"
#include "manager/audio/audio/session/packetProtection.h"
#include "manager/audio/audio/session/streamStatistics.h"

enum class Duplex { SEND, RECEIVE, FULLDUPLEX };  // SEND: the phone only sends

struct SessionParameters {
    Duplex duplex = Duplex::FULLDUPLEX;
    RtpDestination remote;
    uint16_t localPort = 0;
    uint32_t format = 0;                             // AudioFormat::id
    uint8_t receivePayloadType = 0;                  // the DSP drops packets of any other type
    MediaCryptoParams encryptParams, decryptParams;  // for SRTP, completed by CreateCryptoContexts()
    std::optional<PacketPosition> receivedUpTo;  // the position at which an earlier session of the same stream ended
};

// Not thread-safe: CAudioManager serialises all calls.
class CAudioSession {
public:
    CAudioSession(const SessionParameters& parameters, const AudioFormat& format);

    // Both ignore data that is not an RTP packet. Pushed audio that the phone plays does not pass through here. While
    // it is playing, these functions neither send nor play anything.
    void SendAudio(OctetView encoded);                         // encrypts and sends a packet from the DSP
    void ReceiveAudio(OctetView datagram, SoundTime arrival);  // checks, decrypts and plays a packet

    // Also resets those members of AudioStats that cover only the time since the last reading.
    AudioStats readStatistics();
    std::string describe() const;  // a line for each possible reason for missing audio

private:
    // The number of received packets that were not played, by reason.
    struct Discarded {
        unsigned malformed = 0;
        unsigned unauthenticated = 0;
        unsigned whileSendOnly = 0;
        unsigned duringPush = 0;  // pushed audio was using the DSP
    };

    void checkForMissingAudio();
    void checkPayloadType(uint8_t payloadType);

    const Duplex m_duplex;
    const RtpDestination m_remote;
    const uint32_t m_suite;
    const uint8_t m_receivePayloadType;
    PacketProtection m_sending, m_receiving;
    StreamStatistics m_statistics;
    Discarded m_discarded;
    Deadline m_silenceDeadline;  // when missing audio is logged; never, after it has been logged
    bool m_silenceSuppressionReported = false;
    int m_packetsOfWrongType = 0;
};
