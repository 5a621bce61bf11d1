// Starts and stops the DSP's only RTP stream, for a call or for pushed audio. Notifies "tQOS" of both, which reports on
// the quality of the stream. Pushed announcements are received separately (pushReceiver.h). Only for "tAudio".
#pragma once

#include <vector>

#include "manager/audio/audio/session/audioManager.h"

class VoicePath;

struct StreamParameters {
    RtpDestination remote;   // port 0, or the address 0.0.0.0 or "::": the phone only receives
    uint16_t localPort = 0;  // 0: the phone only sends
    AudioFormat format = *findAudioFormat(CodecFormat::g711MuLaw, 20);
    bool silenceSuppression = false;  // permitted by the far end, but the DSP also sends silence
    MediaKey sendKey, receiveKey;
    bool pushed = false;                         // the stream belongs to pushed audio
    std::optional<PacketPosition> receivedUpTo;  // the latest packet before pushed audio interrupted the stream
};

class MediaStream {
public:
    explicit MediaStream(VoicePath& path);

    // Starts the stream, unless there is one. A stream to the same address with other keys is stopped first. Any other
    // stream continues, even if it has another address, so call subAudioPathOff() before. Failures are logged.
    void subAudioPathOn(const StreamParameters& parameters);
    // Stops the stream, and returns the parameters with which subAudioPathOn would resume it, or std::nullopt if there
    // was no stream.
    std::optional<StreamParameters> subAudioPathOff();
    const std::optional<StreamParameters>& currentStream() const { return m_running; }

    void changeDscp(int dscp);  // for the packets of the current stream
    // Requests the message RTP_SESSION_ENDED to "tPTunnel" when the current stream ends.
    void reportEndOnce() { m_notifyRtpOff = m_running.has_value(); }

private:
    AudioResult start(const StreamParameters& parameters);
    MediaCryptoParams makeContexts(MediaKey key, StreamDirection direction, const RtpDestination& remote);
    void deleteContexts();
    static void publish(const StreamParameters& parameters);  // writes them to settings, where other tasks read them
    void notifyQosOfEnd();

    VoicePath& m_path;
    const int m_packetTimeAtStart;  // the setting TMSEC at startup; restored after each stream
    std::optional<StreamParameters> m_running;
    CAudioManager::SessionId m_session = 0;
    std::vector<uint32_t> m_contexts;  // the ids of the SRTP contexts; each has a partner for SRTCP
    bool m_notifyRtpOff = false;
};
