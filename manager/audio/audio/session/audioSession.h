// The phone's side of one RTP stream. Every packet passes through it between the DSP and the network, in both
// directions. It encrypts or decrypts the packet, checks it and counts it.
//
// This happens in the DSP's own task, because to wake another task for each packet would cost more than the work
// itself.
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
    MediaCryptoParams encryptParams, decryptParams;  // for SRTP, CreateCryptoContexts() must have completed them
    std::optional<PacketPosition> receivedUpTo;      // where an earlier session of the same stream has ended
};

// It has no lock: CAudioManager lets only one task in at a time.
class CAudioSession {
public:
    CAudioSession(const SessionParameters& parameters, const AudioFormat& format);

    // Each takes any octets, and ignores those that are no packet. Pushed audio that the phone plays does not pass
    // through here. While it plays, these functions send and play nothing.
    void SendAudio(OctetView made);                            // encrypts a packet of the DSP, and sends it
    void ReceiveAudio(OctetView datagram, SoundTime arrival);  // checks and decrypts it, and has the DSP play it

    // Also sets those members of AudioStats back to 0 that count from one reading to the next.
    AudioStats readStatistics();
    std::string describe() const;  // a line for each thing that can make the stream silent

private:
    // How many packets of the far end were not played, by reason.
    struct Discarded {
        unsigned damaged = 0;
        unsigned notGenuine = 0;
        unsigned againstDirection = 0;  // the phone only sends
        unsigned duringPush = 0;        // a pushed audio stream had the DSP
    };

    void onSilence();
    void checkPayloadType(uint8_t payloadType);

    const Duplex m_duplex;
    const RtpDestination m_remote;
    const uint32_t m_suite;
    const uint8_t m_receivePayloadType;
    PacketProtection m_sending, m_receiving;
    StreamStatistics m_statistics;
    Discarded m_discarded;
    Deadline m_soundIsOverdue;  // when silence of the far end is logged; never, once that has been done
    bool m_silenceSuppressionReported = false;
    int m_packetsOfWrongType = 0;
};
