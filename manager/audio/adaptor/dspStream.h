// The DSP's RTP stream.
#pragma once

#include <atomic>

#include "manager/audio/audioAdaptor.h"
#include "platform/dsp/rtpLibrary.h"
#include "platform/dsp/unitLibrary.h"

// The caller must serialise attach, start, stop, change, restore and lastStartParameters. The other functions are
// thread-safe.
class DspStream {
public:
    // `voipUnit` is the id of the DSP's unit for RTP streams, and `connection` that of its connection to the
    // transducers. NO_UNIT and NO_CONNECTION detach the stream; stop it first.
    void attach(int voipUnit, int connection);

    // These four return false if they fail, as they do while detached. start() stops the current stream first.
    bool start(const DspSession& session, bool isWideband);  // isWideband: the tuning in use is for wideband audio
    bool stop();                                             // returns true even if there was no stream
    // `codecName` is "PCMA" or "PCMU". Any other name would mute the stream.
    bool change(const std::string& codecName, std::chrono::milliseconds packetTime);
    bool restore() { return update(m_SessionParams); }  // to the codec of the last start()
    const RtpParameters& lastStartParameters() const { return m_SessionParams; }

    // The connection from attach(), which is also the channel for the functions of rtpLibrary.h. NO_CONNECTION while
    // detached. Errors in the log call it "m_SpkConnectionId".
    int channel() const { return m_channel; }
    CodecFormat codec() const { return m_VoiceCodec; }   // of the last start(); g711MuLaw after stop()
    std::chrono::milliseconds queryJitterBufferDelay();  // the mean since the last query
    // Returns the interarrival jitter as of the last queryJitterBufferDelay(), in RTP timestamp units.
    uint32_t interarrivalJitter() const { return m_VoipEventValue; }

private:
    bool isAttached(const char* caller) const;
    void prepareUnit(const DspSession& session, bool isWideband) const;
    bool update(const RtpParameters& parameters) const;

    int m_unit = NO_UNIT;
    std::atomic<int> m_channel{NO_CONNECTION};
    RtpParameters m_SessionParams;
    std::atomic<CodecFormat> m_VoiceCodec{};
    std::atomic<uint32_t> m_VoipEventValue{0};
};
