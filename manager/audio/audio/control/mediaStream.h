// Starts and stops the DSP's one RTP stream, for a call or for pushed audio. The task "tQOS", which reports on its
// quality, is told of both. Pushed announcements are received beside it (pushReceiver.h). Only for "tAudio".
#pragma once

#include <vector>

#include "manager/audio/audio/session/audioManager.h"

class VoicePath;

struct StreamParameters {
    RtpDestination remote;   // port 0, or the address 0.0.0.0 or "::": the phone only receives
    uint16_t localPort = 0;  // 0: the phone only sends
    AudioFormat format = *findAudioFormat(CodecFormat::g711MuLaw, 20);
    bool silenceSuppression = false;  // the far end permits it; the DSP sends silence all the same
    MediaKey sendKey, receiveKey;
    bool pushed = false;                         // the stream belongs to pushed audio
    std::optional<PacketPosition> receivedUpTo;  // the latest packet before pushed audio interrupted the stream
};

class MediaStream {
public:
    explicit MediaStream(VoicePath& path);

    // Starts the stream, if none runs. One that runs to the same address with other keys is ended first. Any other
    // running stream goes on, even if it leads elsewhere, so call subAudioPathOff() before. A failure is logged.
    void subAudioPathOn(const StreamParameters& parameters);
    // Stops the stream, and answers the parameters by which subAudioPathOn would resume it. None: no stream ran.
    std::optional<StreamParameters> subAudioPathOff();
    const std::optional<StreamParameters>& running() const { return m_running; }

    void changeDscp(int dscp);  // gives the packets of the running stream this priority mark (DiffServ)
    // When the running stream ends, "tPTunnel" gets the message RTP_SESSION_ENDED.
    void reportEndOnce() { m_notifyRtpOff = m_running.has_value(); }

private:
    AudioResult start(const StreamParameters& parameters);
    MediaCryptoParams makeContexts(MediaKey key, StreamDirection direction, const RtpDestination& remote);
    void deleteContexts();
    static void publish(const StreamParameters& parameters);  // writes them to settings, where other tasks read them
    void notifyQosOfEnd();

    VoicePath& m_path;
    const int m_packetTimeAtStart;  // the setting TMSEC as it was at the phone's start; restored after each stream
    std::optional<StreamParameters> m_running;
    CAudioManager::SessionId m_session = 0;
    std::vector<uint32_t> m_contexts;  // the ids of the SRTP contexts; each has a partner for SRTCP
    bool m_notifyRtpOff = false;
};
