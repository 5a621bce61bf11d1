#include "manager/audio/adaptor/toneMelodies.h"

#include <array>

#include "manager/audio/adaptor/toneProfile.h"

namespace {

constexpr ToneStep gap(int ms) {
    return {.gapMs = ms};
}

// There are four cadences, one for each kind of call. Each has eight variants, from which the user chooses.
constexpr int VARIANTS = 8;
enum Cadence { ONE_BURST, TWO_BURSTS, THREE_BURSTS, LATE_BURST, RING_PING };
constexpr int BURST_MS = 1200, REST_MS = 4000;

// The three pitches of each variant.
constexpr int LOW = 530, MIDDLE = 750, HIGH = 1060;
constexpr std::array<int, 3> PITCHES[VARIANTS] = {{MIDDLE, MIDDLE, MIDDLE}, {HIGH, HIGH, HIGH}, {LOW, LOW, LOW},
                                                  {LOW, HIGH, HIGH},        {HIGH, HIGH, LOW},  {HIGH, LOW, LOW},
                                                  {HIGH, LOW, HIGH},        {LOW, HIGH, LOW}};

ToneProfile withPitches(std::vector<ToneStep> steps, int variant, int toneMs, int gapMs) {
    for (const int hertz : PITCHES[variant])
        steps.push_back({hertz, toneMs, gapMs});
    return {steps, BURST_MS, REST_MS};
}

ToneProfile usRing(Cadence cadence, int variant) {
    constexpr ToneStep FAST_WARBLE{MIDDLE, 27, 20}, WARBLE{MIDDLE, 25, 25};
    switch (cadence) {
        case ONE_BURST:
            return withPitches({FAST_WARBLE, FAST_WARBLE, FAST_WARBLE}, variant, FAST_WARBLE.toneMs, FAST_WARBLE.gapMs);
        case TWO_BURSTS:
            return withPitches({WARBLE, gap(400)}, variant, WARBLE.toneMs, WARBLE.gapMs);
        case THREE_BURSTS:
            return withPitches({WARBLE, gap(100), WARBLE, gap(300)}, variant, WARBLE.toneMs, WARBLE.gapMs);
        case LATE_BURST:
            return withPitches({gap(600)}, variant, 200, 0);
        default:
            return {{variant == 0 ? ToneStep{MIDDLE, 200} : WARBLE}, 200, REST_MS};
    }
}

// A trill of three pitches, which is faster with each variant. The cadences differ in pitch and length.
ToneProfile europeanRing(Cadence cadence, int variant) {
    constexpr struct {
        int noteMs, longBurstMs, shortBurstMs;
    } TRILLS[VARIANTS] = {{170, 1020, 510}, {110, 990, 330}, {80, 960, 480}, {60, 900, 540},
                          {40, 960, 480},   {30, 990, 540},  {20, 960, 480}, {10, 960, 480}};
    constexpr int SCALE[] = {800, 1066, 1333, 1600};
    if (cadence >= LATE_BURST)
        return usRing(cadence, variant);
    const auto& trill = TRILLS[variant];
    const int* pitch = cadence == TWO_BURSTS ? SCALE + 1 : SCALE;
    const int burstMs = cadence == THREE_BURSTS ? trill.shortBurstMs : trill.longBurstMs;
    const int periodMs = cadence == TWO_BURSTS && variant == VARIANTS - 1 ? 5100 : BURST_MS + REST_MS;
    return {
        {{pitch[0], trill.noteMs}, {pitch[1], trill.noteMs}, {pitch[2], trill.noteMs}}, burstMs, periodMs - burstMs};
}

}  // namespace

Melody ringMelody(ClassicRingStyle style, int alertType) {
    constexpr int FIRST_TYPE = 58, LAST_TYPE = 91;
    if (alertType < FIRST_TYPE || alertType > LAST_TYPE)
        return {};
    const auto cadence = static_cast<Cadence>((alertType - FIRST_TYPE) / VARIANTS);
    const int variant = (alertType - FIRST_TYPE) % VARIANTS;
    return melodyOf(style == ClassicRingStyle::european ? europeanRing(cadence, variant) : usRing(cadence, variant));
}

Melody feedbackMelody(FeedbackTone tone) {
    switch (tone) {
        case FeedbackTone::keyClick:
            return melodyOf({{{900, 14}, gap(5)}, 20});
        case FeedbackTone::error:
            return melodyOf({{{1200, 200}, gap(5)}, 210});
        default:
            return melodyOf({{{1200, 200}, gap(200), {1600, 200}, gap(5)}, 610});
    }
}

Melody onCallMelody(OnCallTone tone) {
    return tone == OnCallTone::zip ? melodyOf({{{1200, 200}}, 900}) : melodyOf({{{1400, 200}}, 200});
}

std::vector<Melody> dtmfMelodies(int digitIndex, uint16_t level) {
    constexpr int FIRST_INDEX = 2, MAX_MS = 500;
    constexpr std::string_view KEYS = "0123456789*#", KEYPAD = "123456789*0#";
    constexpr std::array ROWS = {697, 770, 852, 941};
    constexpr std::array COLUMNS = {1209, 1336, 1477};
    if (digitIndex < FIRST_INDEX || digitIndex >= FIRST_INDEX + std::ssize(KEYS))
        return {};
    const size_t keypadIndex = KEYPAD.find(KEYS[digitIndex - FIRST_INDEX]);
    return {{Note::of(ROWS[keypadIndex / COLUMNS.size()], level, MAX_MS)},
            {Note::of(COLUMNS[keypadIndex % COLUMNS.size()], level, MAX_MS)}};
}

// Each tone follows a silence and is accompanied by a pilot tone, by which the headset distinguishes it from call
// audio.
std::vector<Melody> headsetMelodies(HeadsetTone tone) {
    constexpr uint16_t MINUS_18_DB = 4125;
    constexpr int PILOT = 1805;
    const auto beep = [&](int hertz) { return Note::of(hertz, MINUS_18_DB, 100); };
    const Note silence = Note::of(PILOT, Note::SILENT, 100), pause = Note::of(PILOT, Note::SILENT, 65);
    if (tone == HeadsetTone::inactive)
        return {{silence, beep(770), pause, beep(941)}, {silence, beep(PILOT), pause, beep(PILOT)}};
    return {{silence, beep(tone == HeadsetTone::ring ? 852 : 697)}, {silence, beep(PILOT)}};
}
