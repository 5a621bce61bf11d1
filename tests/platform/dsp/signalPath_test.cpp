#include "platform/dsp/engine/signalPath.h"

#include <gtest/gtest.h>

#include <cmath>

#include "platform/dsp/waveFile.h"
#include "tests/platform/dsp/testSound.h"

namespace {

Sound played(const Melody& melody, size_t frames, bool* hasEnded = nullptr) {
    ToneGenerator generator;
    generator.play({&melody, 1}, 1);
    Sound sound;
    while (frames-- > 0)
        append(sound, generator.next());
    if (hasEnded)
        *hasEnded = generator.takeEnd();
    return sound;
}

TEST(ToneGenerator, EndsRepeatsOrStopsAtItsLastNote) {
    const Note beep = Note::of(1000, 3000, 10), pause = Note::of(1000, Note::LAST_OF_BURST, 10);
    const struct {
        Melody melody;
        bool ends;
    } CASES[] = {{{beep, pause}, true},
                 {{beep, {Note::END}, {Note::REPEAT}}, true},
                 {{beep, pause, {Note::REPEAT}}, false},
                 {{Note::of(1000, 3000, 0), {Note::REPEAT}}, true},
                 {Melody(400, beep), true}};
    for (const auto& row : CASES) {
        bool hasEnded = false;
        const Sound sound = played(row.melody, 210, &hasEnded);
        EXPECT_EQ(hasEnded, row.ends);
        EXPECT_EQ(loudestSample(after(2, sound)) == 0, row.ends);
    }
}

TEST(ToneGenerator, DoesNotClick) {
    const Sound sound =
        played({Note::of(330, 8000, 14), Note::of(410, 8000, 14), Note::of(410, 0, 14), Note::of(330, 8000, 14)}, 7);
    EXPECT_NEAR(loudestSample(sound), 8000, 50);
    EXPECT_EQ(std::ranges::adjacent_find(sound, [](int a, int b) { return std::abs(a - b) > 1400; }), sound.end());
}

TEST(UnitSettings, TakesATableWholeOrNotAtAll) {
    ParameterTable table;
    table.add({59, 0x9028}, 400);
    const auto octets = table.octets();
    EXPECT_EQ(octets, (std::vector<uint8_t>{0x6A, 0x07, 0x28, 0x90, 0x90, 0x01, 0, 0, 0x1F, 0}));
    UnitSettings settings;
    for (size_t length = 0; length < octets.size(); ++length)
        EXPECT_FALSE(settings.applyTable(OctetView(octets).first(length)));
    EXPECT_FALSE(settings.get({59, 0x9028}));
    EXPECT_TRUE(settings.applyTable(octets));
    EXPECT_EQ(settings.get({59, 0x9028}), 400u);
}

// The echo from the speaker reaches the microphone at half the level and 40 ms later.
TEST(SignalPath, TheFarEndDoesNotHearItselfFromTheSpeaker) {
    constexpr size_t ECHO_FRAMES = 4, FRAMES = 1800;
    SignalPath path;
    path.units[UT_WBHF].settings.set(UNIT_PATH, PATH_HANDS_FREE);
    path.recording.isOpen = true;
    const Sound farEnd = babble(18);
    path.stream(PcmStream::playback).put(farEnd);
    Sound room(ECHO_FRAMES * FRAME_SAMPLES), returned;
    for (size_t i = 0; i < FRAMES; ++i) {
        Frame echo{};
        mixInto(echo, path.step({frameOf(room, i)}).speaker, 0.5);
        append(room, echo);
        append(returned, path.recording.nextFrame());
    }
    const double removed = 10 * std::log10(power(after(15, room)) / (1e-3 + power(after(15, returned))));
    RecordProperty("decibels", static_cast<int>(removed));
    EXPECT_GT(removed, 30);

    returned.clear();
    path.stream(PcmStream::playback).clear();
    for (size_t i = 0; i < 200; ++i) {
        path.step({frameOf(farEnd, i)});
        append(returned, path.recording.nextFrame());
    }
    EXPECT_GT(power(after(1, returned)), power(farEnd) / 4) << "the near voice is lost, too";
}

TEST(WaveFile, IsTakenAtAnyRateOrRefusedWithTheReason) {
    constexpr size_t CHANNELS = 22, RATE = 24, BITS = 34;
    const auto changed = [](size_t at, std::string_view octets) {
        return readWaveFile(octetsOf(waveFileOf(sine(1000, 1)).replace(at, octets.size(), octets)));
    };
    EXPECT_EQ(changed(0, "").samples, sine(1000, 1));
    const WaveSound slow = changed(RATE, "\x40\x1F");  // 8000
    EXPECT_EQ(slow.samples.size(), 2u * DSP_RATE);
    EXPECT_NEAR(peakAt(slow.samples, 500), 8000, 200);
    EXPECT_EQ(changed(CHANNELS, "\2").error, "it has 2 channels in place of one");
    EXPECT_NE(changed(BITS, "\x08").error, "");
    EXPECT_NE(changed(RATE, {"\0\0", 2}).error, "");
    EXPECT_NE(readWaveFile(octetsOf(waveFileOf({}).substr(0, 30))).error, "");
}

}  // namespace
