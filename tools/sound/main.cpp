// Makes and examines the wave files of "./bench speak" and "./bench listen", for scripts.
#include <cstdio>
#include <fstream>
#include <iterator>

#include "platform/dsp/waveFile.h"
#include "tools/sound/simulatedLine.h"

namespace {

constexpr const char* USAGE = R"(sound tone HERTZ SECONDS FILE   writes a sine with a peak of 8000
sound peak HERTZ FILE           the peak of that tone, where it is strongest
sound loudest FILE              the size of the largest sample
sound onset FILE                the seconds until the first sound; fails if there is none
sound keys FILE                 the keys whose tones are in it
sound network PERCENT MS        twenty simulated minutes of a call with that loss and jitter
)";

Sound soundOf(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    WaveSound sound = readWaveFile(octetsOf(std::string(std::istreambuf_iterator<char>(file), {})));
    if (sound.refusal.empty())
        return std::move(sound.samples);
    std::fprintf(stderr, "Cannot examine %s: %s.\n", path.c_str(), sound.refusal.c_str());
    std::exit(2);
}

void simulateNetwork(double percentLost, unsigned jitter) {
    SimulatedLine line;
    line.loss = percentLost / 100;
    line.jitter = jitter;
    line.carry({}, std::chrono::minutes(20) / FRAME_TIME);
    std::printf("%.1f %% lost, %.1f %% concealed, %d ms in the buffer\n", 100 * line.lostShare(),
                100 * line.concealedShare(), static_cast<int>(line.receiver.takeMeanWait().count()));
}

}  // namespace

int main(int argumentCount, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + argumentCount);
    const auto is = [&](const char* command, size_t count) { return words.size() == 1 + count && words[0] == command; };
    const auto number = [&](size_t word) { return std::atof(words[word].c_str()); };
    if (is("tone", 3))
        return !(std::ofstream(words[3], std::ios::binary) << waveFileOf(sine(number(1), number(2))) << std::flush);
    if (is("peak", 2))
        return std::printf("%.0f\n", peakAt(soundOf(words[2]), number(1))) < 0;
    if (is("loudest", 1))
        return std::printf("%d\n", loudestSample(soundOf(words[1]))) < 0;
    if (is("keys", 1))
        return std::puts(keysIn(soundOf(words[1])).c_str()) < 0;
    if (is("network", 2)) {
        simulateNetwork(number(1), static_cast<unsigned>(number(2)));
        return 0;
    }
    if (is("onset", 1)) {
        const auto seconds = onset(soundOf(words[1]));
        return !seconds || std::printf("%.4f\n", *seconds) < 0;
    }
    std::fputs(USAGE, stderr);
    return 2;
}
