// The phone's side of one RTP stream. Every packet passes from the DSP through "tAudioSender" to the network, or from
// there through "tAudioReceiver" to the DSP: they protect it, check it and count it.
#pragma once

#include <memory>

#include "core/locks/waitEvent.h"
#include "core/messages/taskNumbers.h"
#include "manager/audio/audio/audioResult.h"
#include "manager/audio/audio/mediaMessages.h"
#include "manager/audio/audio/session/packetProtection.h"
#include "manager/audio/audio/session/packetQueue.h"
#include "manager/audio/audio/session/streamStatistics.h"

enum class Duplex { SEND, RECEIVE, FULLDUPLEX };

struct SessionParameters {
    Duplex duplex = Duplex::FULLDUPLEX;
    RtpDestination remote;
    uint16_t localPort = 0;
    uint32_t format = 0;
    uint8_t receivePayloadType = 0;
    MediaCryptoParams encryptParams, decryptParams;
};

class CAudioSession : public std::enable_shared_from_this<CAudioSession> {
public:
    CAudioSession(const SessionParameters& parameters, const AudioFormat& format);

    bool Start();  // once; false when a task cannot be told
    void Stop();   // returns when both tasks have let go of it

    // From the DSP's task.
    void takeFromDsp(OctetView packet) { m_sending.packets.put(packet); }
    void takeFromNetwork(OctetView packet) { m_receiving.packets.put(packet); }

    // For TASK_AUDIOSENDER and TASK_AUDIORECEIVER. Each works until it hears false, and then lets go.
    bool work(TaskNumber task, Deadline until);
    void letGo(TaskNumber task) { directionOf(task).stopped.signal(); }

    AudioStats readStatistics() { return m_statistics.read(); }

private:
    struct Direction {
        explicit Direction(const MediaCryptoParams& crypto) : protection(crypto) {}
        PacketQueue packets;
        PacketProtection protection;
        bool started = false;
        CWaitEvent stopped;
    };

    Direction& directionOf(TaskNumber task) { return task == TASK_AUDIOSENDER ? m_sending : m_receiving; }
    void SendAudio(AudioPacketSlot& packet);
    void ReceiveAudio(AudioPacketSlot& packet);
    void checkPayloadType(uint8_t payloadType);

    const Duplex m_duplex;
    const AudioFormat m_format;
    const uint8_t m_receivePayloadType;
    const uint8_t m_mediaEncryption;
    Direction m_sending, m_receiving;
    StreamStatistics m_statistics;
    bool m_remoteSilenceSeen = false;
    int m_unsuitablePackets = 0;
};

int tAudioSenderEntry();
int tAudioReceiverEntry();
