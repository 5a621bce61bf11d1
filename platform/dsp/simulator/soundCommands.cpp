/*
 * Serves the sound commands of the simulator: it feeds wave files into the simulated microphone,
 * records what the transducers play, and reports the DSP's state as text. A command is found by
 * its first word in a table, and its function gets the remaining words. Speaking and recording
 * only start something under the DSP's lock and reply at once; the DSP does the rest, and later
 * commands ask for the outcome. An empty successful reply means that the outcome is not there yet.
 */
#include "platform/dsp/simulator/soundCommands.h"

#include <filesystem>
#include <fstream>
#include <sstream>

#include "platform/dsp/engine/dsp.h"
#include "platform/dsp/waveFile.h"
#include "platform/tables/rowFor.h"

namespace {

using Words = std::span<const std::string>;

std::string inSeconds(std::chrono::duration<double> time) {
    // std::to_string writes six decimals, so times are exact to a microsecond.
    return std::to_string(time.count());
}

WaveSound readSpeech(const std::string& path) {
    constexpr uintmax_t MAX_FILE_LENGTH = 64 << 20;
    std::error_code error;
    const uintmax_t size = std::filesystem::file_size(path, error);
    // The size is checked before memory is allocated for it. The limit of 64 MiB is about 35
    // minutes of 16-bit mono samples at 16 kHz.
    if (error || size > MAX_FILE_LENGTH)
        return {.error = error ? error.message() : "it is too long"};
    std::string octets(size, 0);
    // Reading fewer octets than `size` also counts as a failure, for instance if the file has
    // shrunk meanwhile.
    if (!std::ifstream(path, std::ios::binary).read(octets.data(), static_cast<std::streamsize>(size)))
        return {.error = "it cannot be read"};
    return readWaveFile(octetsOf(octets));
}

SimulatorReply speak(Words path) {
    if (path.size() != 1)
        return refused("What? ./bench speak FILE.wav");
    // The file is read before the lock is taken, so that a slow disk does not hold up the DSP.
    const WaveSound speech = readSpeech(path[0]);
    if (!speech.error.empty())
        return refused("Cannot say " + path[0] + ": " + speech.error + ".");
    const auto dsp = Dsp::lock();
    // New speech replaces what is left of the previous one instead of following it.
    dsp->simulatedVoice.clear();
    dsp->simulatedVoice.put(speech.samples);
    // A microphone delivers the audio of a period at its end.
    const SoundTime start = dsp.timeOfNextFrame() - PERIOD_TIME;
    // The duration follows from the number of samples: 24000 samples are 1.5 s.
    return {true,
            inSeconds(start.time_since_epoch()) + " " + inSeconds(1.0s * speech.samples.size() / DSP_RATE) + "\n"};
}

SimulatorReply spoken(Words) {
    return {true, Dsp::lock()->simulatedVoice.isInUse() ? "" : "yes\n"};
}

SimulatorReply listen(Words words) {
    // The minimum is one frame of 160 samples. A recording of no samples would be complete at
    // once, and its empty reply would look like an unfinished one.
    constexpr double MIN_LENGTH = 0.01, MAX_LENGTH = 60;
    static const std::map<std::string, SimulatorRecorder::Transducer> TRANSDUCERS = {
        {"handset", &Transducers::handset}, {"headset", &Transducers::headset}, {"speaker", &Transducers::speaker}};
    const double seconds = words.empty() ? 0 : std::atof(words[0].c_str());
    // Text that is not a number becomes 0 and is refused. The condition is negated so that it also
    // refuses NaN, for which both comparisons are false.
    if (!(seconds >= MIN_LENGTH && seconds <= MAX_LENGTH))
        return refused("How long? At most 60 seconds.");
    if (words.size() > 2 || (words.size() == 2 && !TRANSDUCERS.contains(words[1])))
        return refused("Where? At the handset, the headset or the speaker.");
    // The lock is held until the reply is made, so the time in it belongs to the first frame that
    // is recorded.
    const auto dsp = Dsp::lock();
    const int number = dsp->simulatorRecorder.start(words.size() == 2 ? TRANSDUCERS.at(words[1]) : nullptr,
                                                    static_cast<size_t>(seconds * DSP_RATE));
    return {true, inSeconds(dsp.timeOfNextFrame().time_since_epoch()) + " " + std::to_string(number) + "\n"};
}

SimulatorReply heard(Words number) {
    // A missing or unreadable number becomes 0, which is refused because recordings are numbered
    // from 1.
    const auto samples = Dsp::lock()->simulatorRecorder.fetch(number.empty() ? 0 : std::atoi(number[0].c_str()));
    if (!samples)
        return refused("There is no such recording.");
    // fetch() has removed a complete recording, so asking for it again is refused.
    return {true, samples->empty() ? "" : waveFileOf(*samples)};
}

// The caller must hold the DSP's lock, since the session is passed by reference.
void describe(std::ostream& text, const VoiceSession& session) {
    const VoiceReceiver::Counts& received = session.receiver.counts();
    text << "codec: " << session.parameters.codecName << "\n"
         << "packet time: " << session.parameters.packetTime.count() << " ms\n"
         << "packets sent: " << session.packetizer.packets() << "\n"
         << "packets received: " << received.packets << "\n"
         << "packets dropped: " << received.droppedPackets << "\n"
         << "frames played: " << received.playedFrames << "\n"
         << "frames concealed: " << received.concealedFrames << "\n"
         << "buffer delay: " << received.lastBufferDelay.count() << " ms\n";
}

SimulatorReply audioState(Words) {
    // In the order of UnitPath, from 0 to 3. path() returns no other values.
    constexpr const char* PATHS[] = {"none", "headset", "handset", "speaker"};
    const auto dsp = Dsp::lock();
    const UnitSettings& settings = dsp->settings();
    std::ostringstream text;
    // These are significant digits: a gain of 0x555 is 1365 / 2048 and is shown as 0.667.
    text.precision(3);
    text << "path: " << rowFor(PATHS, settings.path()) << "\n"
         << "mute: " << (dsp->isMuted() ? "on" : "off") << "\n"
         << "earpiece gain: " << settings.gain(EARPIECE_GAIN) << "\n"
         << "speaker gain: " << settings.gain(SPEAKER_GAIN) << "\n"
         << "ringer gain: " << settings.gain(RING_MELODY_GAIN) << "\n"
         << "transmit gain: " << settings.gain(TRANSMIT_GAIN) << "\n"
         << "card: " << (Dsp::instance().isLoudspeakerOpen ? "open" : "closed") << "\n"
         << "microphone: " << (Dsp::instance().isMicrophoneOpen ? "open" : "closed") << "\n";
    if (dsp->session)
        describe(text, *dsp->session);
    else
        text << "codec: none\n";
    return {true, text.str()};
}

// A new command needs just a row here and a function that takes the words after its name.
constexpr struct {
    const char* name;
    SimulatorReply (*serve)(Words arguments);
} COMMANDS[] = {{"speak", speak}, {"spoken", spoken}, {"listen", listen}, {"heard", heard}, {"audio", audioState}};

}  // namespace

std::optional<SimulatorReply> serveSoundCommand(const SimulatorRequest& request) {
    for (const auto& command : COMMANDS)
        if (!request.empty() && request[0] == command.name)
            return command.serve(Words(request).subspan(1));
    return std::nullopt;
}
