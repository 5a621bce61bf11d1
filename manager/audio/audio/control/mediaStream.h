// The RTP stream of a call or a push: starts and stops its session and the DSP, and tells "tQOS". For "tAudio" alone.
#pragma once

#include <vector>

#include "manager/audio/audio/session/audioManager.h"

class VoicePath;

struct StreamParameters {
    RtpDestination remote;
    uint16_t localPort = 0;
    AudioFormat format = *findAudioFormat(CodecFormat::g711MuLaw, 20);
    bool silenceSuppression = false;  // a permission, of which the DSP makes no use
    MediaKey sendKey, receiveKey;
    bool pushed = false;
    std::optional<PacketPosition> receivedUpTo;  // of one that was interrupted
};

class MediaStream {
public:
    explicit MediaStream(VoicePath& path);

    // One that runs keeps its address and codec, but takes new keys and the DSCP of the settings.
    void subAudioPathOn(const StreamParameters& parameters);
    std::optional<StreamParameters> subAudioPathOff();  // what would take it up again; none if none ran
    const std::optional<StreamParameters>& running() const { return m_running; }

    void changeDscp(int dscp);
    void reportEndOnce() { m_notifyRtpOff = m_running.has_value(); }

private:
    AudioResult start(const StreamParameters& parameters);
    MediaCryptoParams makeContexts(MediaKey key, StreamDirection direction, const RtpDestination& remote);
    void deleteContexts();
    static void publish(const StreamParameters& parameters);
    void tellQosOfEnd();

    VoicePath& m_path;
    const int m_packetTimeAtStart;
    std::optional<StreamParameters> m_running;
    CAudioManager::SessionId m_session = 0;
    std::vector<uint32_t> m_contexts;  // of SRTP, each with its partner for SRTCP
    bool m_notifyRtpOff = false;
};
