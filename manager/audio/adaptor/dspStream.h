// The DSP's side of the call's RTP stream.
#pragma once

#include <atomic>

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/rtpLibrary.h"
#include "platform/dsp/unitLibrary.h"

// Those who start, change and stop it take turns. Packets and queries may come from any task at any time.
class DspStream {
public:
    void attach(int voipUnit, int connection);

    bool start(const DspSession& session, bool isWideband);
    bool stop();
    bool change(const std::string& codecName, std::chrono::milliseconds packetTime);
    bool restore() { return update(m_SessionParams); }
    const RtpParameters& lastStarted() const { return m_SessionParams; }

    int channel() const { return m_channel; }
    CodecFormat codec() const { return m_VoiceCodec; }
    std::chrono::milliseconds queryJitterBufferDelay();
    uint32_t interarrivalJitter() const { return m_VoipEventValue; }

private:
    bool isAttached(const char* asker) const;
    void prepareUnit(const DspSession& session, bool isWideband) const;
    bool update(const RtpParameters& parameters) const;

    int m_unit = NO_UNIT;
    std::atomic<int> m_channel{NO_CONNECTION};
    RtpParameters m_SessionParams;
    std::atomic<CodecFormat> m_VoiceCodec{};
    std::atomic<uint32_t> m_VoipEventValue{0};
};
