#include "platform/dsp/engine/signalPath.h"

bool SignalPath::isBusy() const {
    for (const Unit& unit : units)
        for (const auto& [number, generator] : unit.generators)
            if (generator.isPlaying())
                return true;
    return session || recording.isOpen || std::ranges::any_of(m_streams, &SampleQueue::isInUse) ||
           deskVoice.isInUse() || deskListener.isListening();
}

bool SignalPath::usesMicrophone() const {
    return settings().path() != PATH_NONE && (socket.hasFarEnd() || recording.isOpen);
}

bool SignalPath::isAmplifierOn() const {
    const auto amplifier = controls.find(SPEAKER_AMPLIFIER);
    return amplifier != controls.end() && amplifier->second == "1";
}

SignalPath::Output SignalPath::step(const Input& input) {
    const Frame greeting = stream(PcmStream::greeting).nextFrame();
    Output output{play(greeting, input.time)};
    deskListener.hear(output);

    const Frame microphone = pickUp(input, output);
    record(microphone);
    const Frame voice = sentVoice(microphone, greeting);
    if (session && socket.hasFarEnd())
        output.packet = session->sender.take(voice);
    return output;
}

// Every source runs on, whether it is heard or not.
Transducers SignalPath::play(const Frame& greeting, SoundTime now) {
    const VoicePath path = settings().path();
    Frame onPath = tone(UT_WBHF, GENERATOR_VOICE_PATH);
    if (session)
        mixInto(onPath, session->receiver.next(now),
                settings().gain(path == PATH_HANDS_FREE ? SPEAKER_GAIN : EARPIECE_GAIN));
    mixInto(onPath, greeting, settings().gain(PLAYBACK_GAIN));
    mixInto(onPath, stream(PcmStream::playback).nextFrame(), settings().gain(PLAYBACK_GAIN));

    Transducers out{.headset = tone(UT_WBHF, GENERATOR_HEADSET), .speaker = ringerSound()};
    if (path != PATH_NONE)
        mixInto(path == PATH_HANDSET ? out.handset : path == PATH_HEADSET ? out.headset : out.speaker, onPath);
    return out;
}

Frame SignalPath::ringerSound() {
    Frame sound = tone(UT_WBHF, GENERATOR_FEEDBACK);
    mixInto(sound, tone(UT_WBHF, GENERATOR_RING), settings().gain(RING_MELODY_GAIN));
    mixInto(sound, stream(PcmStream::wave).nextFrame(),
            settings().gain(RING_WAVE_OFFSET) * settings().gain(RING_WAVE_GAIN));
    return isAmplifierOn() ? sound : Frame{};
}

// With a card there is an echo on every path: a PC's handset is its loudspeaker, too.
Frame SignalPath::pickUp(const Input& input, const Transducers& played) {
    const Frame sound = deskVoice.isInUse() ? deskVoice.nextFrame() : input.microphone;
    if (!session && !recording.isOpen)
        m_canceller.reset();  // until then it keeps what it has learnt of the room
    if (!usesMicrophone())
        return {};
    if (settings().path() != PATH_HANDS_FREE && !input.cardRoundTrip)
        return sound;
    if (!m_canceller)
        m_canceller.emplace();
    m_canceller->hearLoudspeaker(played.sum());
    return m_canceller->cancel(sound, input.cardRoundTrip.value_or(0ms));
}

void SignalPath::record(const Frame& microphone) {
    constexpr size_t MOST_UNREAD = 2 * DSP_RATE;
    if (!recording.isOpen || recording.size() >= MOST_UNREAD)
        return;
    Frame recorded{};
    mixInto(recorded, microphone, settings().gain(RECORDING_GAIN));
    recording.put(recorded);
}

Frame SignalPath::sentVoice(const Frame& microphone, const Frame& greeting) {
    Frame voice = tone(UT_VOIP, GENERATOR_VOICE_PATH);
    const float gain = settings().gain(TRANSMIT_GAIN);
    mixInto(voice, greeting, gain);
    if (!isMuted())
        mixInto(voice, microphone, gain);
    return voice;
}
