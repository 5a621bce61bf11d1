// The whole state of the DSP, and the step that makes one frame of sound from it. It has no clock, no task and no lock.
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
#include "platform/dsp/voice/voiceReceiver.h"
#include "platform/dsp/voice/voiceSender.h"
#include "platform/tables/rowFor.h"

// A part of the DSP as its users see it (unitLibrary.h).
struct Unit {
    bool isAllocated = false;
    UnitSettings settings;
    std::map<Generator, ToneGenerator> generators;
};

struct VoiceSession {
    RtpParameters parameters;
    VoiceSender sender;
    VoiceReceiver receiver;
};

class SignalPath {
public:
    struct Input {
        Frame microphone{};
        SoundTime time;
        std::optional<std::chrono::milliseconds> cardRoundTrip;  // SoundCard::roundTrip; none without a card
    };
    struct Output : Transducers {
        std::vector<uint8_t> packet;  // an RTP packet to be sent; empty unless this frame completes one
    };
    Output step(const Input& input);  // makes one frame

    bool isBusy() const;  // there is a session, or something plays or records. False: no frame need be made
    // A recording or the far end needs the microphone's sound, even if muted. False while no transducer is in use.
    bool usesMicrophone() const;
    // True: the far end does not hear the microphone, for example while a greeting plays.
    bool isMuted() const { return settings().get(MICROPHONE_STATE) == MICROPHONE_MUTED; }
    bool isAmplifierOn() const;  // false: the loudspeaker plays voice, but no rings and short tones
    const UnitSettings& settings() const { return units[UT_WBHF].settings; }  // for all transducers
    SampleQueue& stream(PcmStream which) { return m_streams[static_cast<size_t>(which)]; }

    std::array<Unit, UNIT_TYPES> units;                        // by UnitType
    std::map<uint32_t, std::vector<uint32_t>> memory;          // by address
    std::map<std::string, std::string, std::less<>> controls;  // the switches of soundControl.h

    std::optional<VoiceSession> session;  // none: no RTP stream runs
    RtpSocket socket;
    SampleQueue recording;  // from the microphone, for soundDevice.h

    // For ./bench (simulator/soundCommands.h).
    SampleQueue simulatedVoice;           // what ./bench speaks into the microphone, in place of the card's sound
    SimulatorRecorder simulatorRecorder;  // records for ./bench what the transducers play

private:
    Frame tone(UnitType unit, Generator generator) { return units[unit].generators[generator].next(); }
    Transducers play(const Frame& greeting, SoundTime now);
    Frame ringerSound();
    Frame pickUp(const Input& input, const Transducers& played);
    void record(const Frame& microphone);
    Frame sentVoice(const Frame& microphone, const Frame& greeting);

    std::array<SampleQueue, enumeratorCount<PcmStream>()> m_streams;
    std::optional<EchoCanceller> m_canceller;
};
