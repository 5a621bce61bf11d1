// All that the DSP knows, and the step that makes one frame of sound from it. It has no clock, no task and no lock.
#pragma once

#include "platform/dsp/desk/deskListener.h"
#include "platform/dsp/engine/echoCanceller.h"
#include "platform/dsp/engine/sampleQueue.h"
#include "platform/dsp/engine/toneGenerator.h"
#include "platform/dsp/engine/unitSettings.h"
#include "platform/dsp/rtpLibrary.h"
#include "platform/dsp/soundControl.h"
#include "platform/dsp/unitLibrary.h"
#include "platform/dsp/voice/rtpSocket.h"
#include "platform/dsp/voice/voiceReceiver.h"
#include "platform/dsp/voice/voiceSender.h"
#include "platform/tables/rowFor.h"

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
        std::optional<std::chrono::milliseconds> cardRoundTrip;  // none without a card
    };
    struct Output : Transducers {
        std::vector<uint8_t> packet;  // to be sent, if this frame completes one
    };
    Output step(const Input& input);

    bool isBusy() const;  // else every frame would be silent and unheard
    bool usesMicrophone() const;
    bool isMuted() const { return settings().get(MICROPHONE_STATE) == MICROPHONE_MUTED; }
    bool isAmplifierOn() const;
    const UnitSettings& settings() const { return units[UT_WBHF].settings; }
    SampleQueue& stream(PcmStream which) { return m_streams[static_cast<size_t>(which)]; }

    std::array<Unit, UNIT_TYPES> units;
    std::map<uint32_t, std::vector<uint32_t>> memory;
    std::map<std::string, std::string, std::less<>> controls;

    std::optional<VoiceSession> session;
    RtpSocket socket;
    SampleQueue recording;

    SampleQueue deskVoice;  // takes the place of the card's microphone
    DeskListener deskListener;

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
