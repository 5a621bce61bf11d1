// Generates and analyses wave files for "./bench speak" and "./bench listen", for use in scripts.
#include <cmath>
#include <cstdio>
#include <ctime>
#include <fstream>
#include <iterator>
#include <thread>

#include "platform/dsp/waveFile.h"
#include "tools/sound/analysis.h"
#include "tools/sound/lossyEcho.h"

namespace {

constexpr const char* USAGE = R"(sound tone HERTZ SECONDS FILE        writes a sine wave with a peak of 8000
sound peak HERTZ FILE                the peak amplitude of that tone where it is loudest
sound loudest FILE                   the greatest absolute value of a sample
sound onset FILE                     the seconds until the first sound; fails if there is none
sound keys FILE                      the keys whose DTMF tones are in the file
sound echo ADDRESS PORT PERCENT MS   sends packets back with this loss and jitter, until it is killed
sound tick SECONDS                   the load of one core, in percent, of only waking up for each frame
)";

Sound soundOf(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    WaveSound sound = readWaveFile(octetsOf(std::string(std::istreambuf_iterator<char>(file), {})));
    if (sound.error.empty())
        return std::move(sound.samples);
    std::fprintf(stderr, "Cannot examine %s: %s.\n", path.c_str(), sound.error.c_str());
    std::exit(2);
}

double wakeUpLoadInPercent(double seconds) {
    const std::clock_t before = std::clock();
    SoundTime next = SoundTime::clock::now();
    for (const auto end = next + std::chrono::duration<double>(seconds); next < end;)
        std::this_thread::sleep_until(next += FRAME_TIME);
    return 100.0 * static_cast<double>(std::clock() - before) / CLOCKS_PER_SEC / seconds;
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
    if (is("tick", 1))
        return std::printf("%.2f\n", wakeUpLoadInPercent(number(1))) < 0;
    if (is("echo", 4)) {
        if (const auto own = SocketAddress::of(words[1], static_cast<uint16_t>(number(2))))
            serveLossyEcho(*own, number(3) / 100, std::chrono::milliseconds(std::lround(number(4))));
        std::perror("Cannot echo");
        return 1;
    }
    if (is("onset", 1)) {
        const auto seconds = onset(soundOf(words[1]));
        return !seconds || std::printf("%.4f\n", *seconds) < 0;
    }
    std::fputs(USAGE, stderr);
    return 2;
}
