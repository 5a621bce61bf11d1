/*
 * Computes one frame of the phone's sound per call of step(). Tones, the far end's voice and the
 * PCM streams are mixed for the handset, headset and speaker. That mix is then the reference for
 * removing the echo from the microphone, so playing has to come first. The cleaned microphone
 * frame goes to the recording and, mixed with tones and the greeting, to the packetizer. Sources
 * hold their own position and move on when a frame is taken, so each is read once per step.
 */
#include "platform/dsp/engine/signalPath.h"

namespace {

// Most sources are silent most of the time: then their gains need not be looked up.
bool isSilent(const Frame& frame) {
    return frame == Frame{};
}

}  // namespace

bool SignalPath::isBusy() const {
    if (session || recording.isOpen)
        return true;
    for (const Unit& unit : units)
        for (const auto& [number, generator] : unit.generators)
            if (generator.isPlaying())
                return true;
    return std::ranges::any_of(m_streams, &SampleQueue::isInUse) || simulatedVoice.isInUse() ||
           simulatorRecorder.isRecording();
}

bool SignalPath::usesMicrophone() const {
    return settings().path() != PATH_NONE && (socket.hasFarEnd() || recording.isOpen);
}

bool SignalPath::isAmplifierOn() const {
    const auto amplifier = controls.find(SPEAKER_AMPLIFIER);
    return amplifier != controls.end() && amplifier->second == "1";
}

SignalPath::Output SignalPath::step(const Input& input) {
    // Taken once here because it is both played and sent; a second nextFrame() would return the
    // following frame.
    const Frame greeting = stream(PcmStream::greeting).nextFrame();
    Output output{play(greeting, input.time)};
    simulatorRecorder.add(output);

    const Frame microphone = processMicrophone(input, output);
    record(microphone);
    // Computed even without a far end, so that the tones in it keep advancing.
    const Frame voice = outgoingVoice(microphone, greeting);
    if (session && socket.hasFarEnd())
        output.packet = session->packetizer.take(voice);
    return output;
}

// Every source advances by one frame, even if it is inaudible.
Transducers SignalPath::play(const Frame& greeting, SoundTime now) {
    // The voice and the streams are taken before the path is looked at. With PATH_NONE the mix is
    // discarded, but the queues still drain.
    const UnitPath path = settings().path();
    Frame onPath = tone(UT_WBHF, GENERATOR_VOICE_PATH);
    if (session)
        mixInto(onPath, session->receiver.next(now),
                settings().gain(path == PATH_HANDS_FREE ? SPEAKER_GAIN : EARPIECE_GAIN));
    for (const Frame& sound : {greeting, stream(PcmStream::playback).nextFrame()})
        if (!isSilent(sound))
            mixInto(onPath, sound, settings().gain(PLAYBACK_GAIN));

    Transducers out{.headset = tone(UT_WBHF, GENERATOR_HEADSET), .speaker = ringerSound()};
    if (path != PATH_NONE)
        mixInto(path == PATH_HANDSET ? out.handset : path == PATH_HEADSET ? out.headset : out.speaker, onPath);
    return out;
}

Frame SignalPath::ringerSound() {
    Frame sound = tone(UT_WBHF, GENERATOR_FEEDBACK);
    if (const Frame melody = tone(UT_WBHF, GENERATOR_RING); !isSilent(melody))
        mixInto(sound, melody, settings().gain(RING_MELODY_GAIN));
    // The two gains multiply: 0.5 and 0.5 play the wave at a quarter.
    if (const Frame wave = stream(PcmStream::wave).nextFrame(); !isSilent(wave))
        mixInto(sound, wave, settings().gain(RING_WAVE_OFFSET) * settings().gain(RING_WAVE_GAIN));
    // Checked last, so that ringing goes on inaudibly while the amplifier is off and is not
    // delayed until it is on. A hands-free voice is mixed in later, by play(), and is not
    // affected.
    return isSilent(sound) || isAmplifierOn() ? sound : Frame{};
}

// On a PC the handset, too, plays on the loudspeaker. So with a sound card, echo cancellation is always on.
Frame SignalPath::processMicrophone(const Input& input, const Transducers& played) {
    // While simulatedVoice is open, an empty queue gives silence, not the real microphone.
    const Frame sound = simulatedVoice.isInUse() ? simulatedVoice.nextFrame() : input.microphone;
    if (!session && !recording.isOpen)
        m_canceller.reset();  // during a call it stays adapted to the room
    if (!usesMicrophone())
        return {};
    // Without a card, handset and headset have no echo to remove.
    if (settings().path() != PATH_HANDS_FREE && !input.cardRoundTrip)
        return sound;
    if (!m_canceller)
        m_canceller.emplace();
    // The sum of all transducers, because with a card they share one loudspeaker.
    m_canceller->addReference(played.sum());
    return m_canceller->cancel(sound, input.cardRoundTrip.value_or(0ms));
}

void SignalPath::record(const Frame& microphone) {
    // Two seconds of sound. If the reader falls behind, new frames are discarded and the older
    // ones kept.
    constexpr size_t MAX_UNREAD = 2 * DSP_RATE;
    if (!recording.isOpen || recording.size() >= MAX_UNREAD)
        return;
    Frame recorded{};
    mixInto(recorded, microphone, settings().gain(RECORDING_GAIN));
    recording.put(recorded);
}

// Muting affects the microphone alone: the far end still hears tones and the greeting.
Frame SignalPath::outgoingVoice(const Frame& microphone, const Frame& greeting) {
    Frame voice = tone(UT_VOIP, GENERATOR_VOICE_PATH);
    const float gain = settings().gain(TRANSMIT_GAIN);
    mixInto(voice, greeting, gain);
    if (!isMuted())
        mixInto(voice, microphone, gain);
    return voice;
}
