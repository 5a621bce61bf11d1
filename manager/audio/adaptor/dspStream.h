// The call's RTP stream in the DSP.
#pragma once

#include <atomic>

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/rtpLibrary.h"
#include "platform/dsp/unitLibrary.h"

// Call attach, start, stop, change, restore and lastStarted under one lock. Any task may call the others.
class DspStream {
public:
    // Takes the ids of the DSP's unit for streams and of the connection that leads to the transducers. NO_UNIT and
    // NO_CONNECTION detach the stream: stop it before.
    void attach(int voipUnit, int connection);

    // These four answer whether they have succeeded. All fail while detached. start() ends a running stream first.
    bool start(const DspSession& session, bool isWideband);  // isWideband: the DSP is tuned for wideband voice
    bool stop();                                             // true also when no stream ran
    // `codecName` is "PCMA" or "PCMU": any other would silence the stream.
    bool change(const std::string& codecName, std::chrono::milliseconds packetTime);
    bool restore() { return update(m_SessionParams); }  // to the codec of the last start
    const RtpParameters& lastStarted() const { return m_SessionParams; }

    int channel() const { return m_channel; }            // NO_CONNECTION while detached
    CodecFormat codec() const { return m_VoiceCodec; }   // of the last start; G.711 mu-law after stop()
    std::chrono::milliseconds queryJitterBufferDelay();  // the mean since the last query
    // The stream's jitter as queryJitterBufferDelay has last read it, in units of the RTP timestamp.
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
