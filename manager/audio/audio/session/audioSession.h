// The phone's side of one RTP stream. Every packet passes through it on its way from the DSP to the network or back,
// and is protected or checked, and counted. That is done in the DSP's own task: waking another would cost more than the
// work.
#pragma once

#include "manager/audio/audio/mediaMessages.h"
#include "manager/audio/audio/session/packetProtection.h"
#include "manager/audio/audio/session/streamStatistics.h"

enum class Duplex { SEND, RECEIVE, FULLDUPLEX };

struct SessionParameters {
    Duplex duplex = Duplex::FULLDUPLEX;
    RtpDestination remote;
    uint16_t localPort = 0;
    uint32_t format = 0;
    uint8_t receivePayloadType = 0;
    MediaCryptoParams encryptParams, decryptParams;
    std::optional<PacketPosition> receivedUpTo;  // by an earlier session of the same stream
};

// It has no lock.
class CAudioSession {
public:
    CAudioSession(const SessionParameters& parameters, const AudioFormat& format);

    // Any octets at all. They wait for nothing, and allocate nothing.
    void SendAudio(OctetView made);
    void ReceiveAudio(OctetView datagram, SoundTime arrival);

    AudioStats readStatistics();
    std::string describe() const;  // why it may be silent, a line each

private:
    // What has come from the far end and was not played.
    struct TurnedAway {
        unsigned damaged = 0;
        unsigned notGenuine = 0;
        unsigned againstDirection = 0;
        unsigned duringPush = 0;
    };

    void noteSilence();
    void checkPayloadType(uint8_t payloadType);

    const Duplex m_duplex;
    const RtpDestination m_remote;
    const uint32_t m_suite;
    const uint8_t m_receivePayloadType;
    PacketProtection m_sending, m_receiving;
    StreamStatistics m_statistics;
    TurnedAway m_turnedAway;
    Deadline m_soundIsOverdue;  // never, once that has been logged
    bool m_remoteSilenceSeen = false;
    int m_unsuitablePackets = 0;
};
