// The state of the DSP, and the processing of one frame. It has no clock, task or lock of its own.
#pragma once

#include "platform/dsp/engine/echoCanceller.h"
#include "platform/dsp/engine/sampleQueue.h"
#include "platform/dsp/engine/toneGenerator.h"
#include "platform/dsp/engine/unitSettings.h"
#include "platform/dsp/rtpLibrary.h"
#include "platform/dsp/simulator/simulatorRecorder.h"
#include "platform/dsp/soundControl.h"
#include "platform/dsp/unitLibrary.h"
#include "platform/dsp/voice/rtpSocket.h"
#include "platform/dsp/voice/voicePacketizer.h"
#include "platform/dsp/voice/voiceReceiver.h"
#include "platform/tables/rowFor.h"

// A unit of the DSP (unitLibrary.h).
struct Unit {
    bool isAllocated = false;
    UnitSettings settings;
    std::map<Generator, ToneGenerator> generators;
};

struct VoiceSession {
    RtpParameters parameters;
    VoicePacketizer packetizer;
    VoiceReceiver receiver;
};

class SignalPath {
public:
    struct Input {
        Frame microphone{};
        SoundTime time;
        std::optional<std::chrono::milliseconds> cardRoundTrip;  // SoundCard::roundTrip
    };
    struct Output : Transducers {
        std::vector<uint8_t> packet;  // an RTP packet to send; empty unless this frame completes one
    };
    Output step(const Input& input);  // processes one frame

    // Returns true during a session, and while anything plays or records. Otherwise no frames need to be processed.
    bool isBusy() const;
    // Returns true if the far end or a recording needs the microphone, even if muted. Always false without a
    // transducer.
    bool usesMicrophone() const;
    // Returns true if the microphone is not sent to the far end, for example while a greeting plays.
    bool isMuted() const { return settings().get(MICROPHONE_STATE) == MICROPHONE_MUTED; }
    bool isAmplifierOn() const;  // if off, the speaker plays the voice, but no ringing or clicks
    const UnitSettings& settings() const { return units[UT_WBHF].settings; }  // for all transducers
    SampleQueue& stream(PcmStream which) { return m_streams[static_cast<size_t>(which)]; }

    std::array<Unit, UNIT_TYPES> units;                        // indexed by UnitType
    std::map<uint32_t, std::vector<uint32_t>> memory;          // by address
    std::map<std::string, std::string, std::less<>> controls;  // those of soundControl.h

    std::optional<VoiceSession> session;  // std::nullopt without an RTP stream
    RtpSocket socket;
    SampleQueue recording;  // from the microphone, for soundDevice.h

    // For ./bench (simulator/soundCommands.h).
    SampleQueue simulatedVoice;           // replaces the microphone's audio
    SimulatorRecorder simulatorRecorder;  // records what the transducers play

private:
    Frame tone(UnitType unit, Generator generator) { return units[unit].generators[generator].next(); }
    Transducers play(const Frame& greeting, SoundTime now);
    Frame ringerSound();
    Frame processMicrophone(const Input& input, const Transducers& played);
    void record(const Frame& microphone);
    Frame outgoingVoice(const Frame& microphone, const Frame& greeting);

    std::array<SampleQueue, enumeratorCount<PcmStream>()> m_streams;
    std::optional<EchoCanceller> m_canceller;
};
