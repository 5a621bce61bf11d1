/*
 * Turns RIFF/WAVE octets into samples at the DSP's rate, and such samples into a complete file.
 * Reading walks through the chunks, remembers the last format it met and ends at the first data
 * chunk, where that format is checked before the samples are decoded and resampled. A file that
 * does not qualify yields a result with only an error text.
 */
#include "platform/dsp/waveFile.h"

#include "platform/dsp/frame.h"
#include "platform/dsp/voice/resampler.h"
#include "platform/octets/octetWriter.h"

namespace {

constexpr int PCM = 1, EXTENSIBLE = 0xFFFE;
constexpr int SAMPLE_OCTETS = 2, SAMPLE_BITS = 16;

struct Format {
    uint64_t coding = 0, channels = 0, rate = 0, bits = 0;
};

Format readFormat(OctetReader chunk) {
    constexpr size_t DERIVED_FIELDS = 6;  // byte rate and block size, which follow from the others
    // Braced initialisers are evaluated from left to right, which keeps the reads in the order of
    // the file.
    Format format{chunk.littleEndian(2), chunk.littleEndian(2), chunk.littleEndian(4)};
    chunk.skip(DERIVED_FIELDS);
    format.bits = chunk.littleEndian(2);
    return format;
}

WaveSound readSamples(OctetReader chunk, const Format& format) {
    constexpr int LOWEST_RATE = 1000, HIGHEST_RATE = 384000;
    if ((format.coding != PCM && format.coding != EXTENSIBLE) || format.bits != SAMPLE_BITS)
        return {.error = "its samples are not linear ones of 16 bits"};
    if (format.channels != 1)
        return {.error = "it has " + std::to_string(format.channels) + " channels in place of one"};
    if (format.rate < LOWEST_RATE || format.rate > HIGHEST_RATE)
        return {.error = "it has " + std::to_string(format.rate) + " samples a second"};
    std::vector<int16_t> samples(chunk.remaining() / SAMPLE_OCTETS);
    for (int16_t& sample : samples)
        sample = static_cast<int16_t>(chunk.littleEndian(SAMPLE_OCTETS));
    return {Resampler::convertRecording(std::move(samples), static_cast<int>(format.rate), DSP_RATE)};
}

}  // namespace

WaveSound readWaveFile(OctetView octets) {
    OctetReader file(octets);
    const std::string_view container = file.text(4);
    file.skip(4);
    if (container != "RIFF" || file.text(4) != "WAVE")
        return {.error = "it is no wave file"};
    // All zero at first, so a data chunk ahead of any format chunk is refused for its coding.
    Format format;
    while (!file.atEnd()) {
        const std::string_view name = file.text(4);
        // The length may exceed the file: a program that writes to a pipe does not know it in advance.
        const size_t length = file.littleEndian(4);
        // Chunks are padded to an even length: one of 5 octets takes up 6.
        const OctetReader chunk = file.part(std::min(length + length % 2, file.remaining()));
        if (name == "fmt ")
            format = readFormat(chunk);
        if (name == "data")
            return readSamples(chunk, format);
    }
    return {.error = "it holds no sound"};
}

std::string waveFileOf(std::span<const int16_t> samples) {
    // The 36 octets are those between the length field and the samples: 4 for "WAVE", 8 + 16 for
    // the format chunk and 8 for the head of the data chunk.
    constexpr size_t FORMAT_OCTETS = 16, REST_OF_HEADER = 36;
    const size_t length = samples.size() * SAMPLE_OCTETS;
    OctetWriter file;
    file.text("RIFF").littleEndian(REST_OF_HEADER + length, 4).text("WAVE");
    file.text("fmt ").littleEndian(FORMAT_OCTETS, 4).littleEndian(PCM, 2).littleEndian(1, 2);
    file.littleEndian(DSP_RATE, 4).littleEndian(DSP_RATE * SAMPLE_OCTETS, 4);
    file.littleEndian(SAMPLE_OCTETS, 2).littleEndian(SAMPLE_BITS, 2);
    file.text("data").littleEndian(length, 4);
    for (const int16_t sample : samples)
        file.littleEndian(static_cast<uint16_t>(sample), SAMPLE_OCTETS);
    return std::string(textOf(file.view()));
}
