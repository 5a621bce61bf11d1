/*
 * Checks the ring melodies as data, without playing them. patternOf() turns a melody into a short
 * string of pitches and gaps that can be compared with a table, and milliseconds() adds up its
 * length. Together they show that rings have their intended shape, differ from each other and fill
 * the ringing period.
 */
#include "manager/audio/adaptor/toneMelodies.h"

#include <gtest/gtest.h>

#include <map>

namespace {

using enum ClassicRingStyle;

int milliseconds(const Melody& melody) {
    int sum = 0;
    for (const Note& note : melody)
        sum += note.duration * Note::MILLISECONDS_PER_UNIT;
    return sum;
}

// Returns a letter for each tone, by its pitch, and a space for an audible gap.
std::string patternOf(const Melody& melody) {
    // A key must equal the result of the integer division exactly, fraction dropped. Any other
    // pitch makes at() throw, which fails the test.
    const std::map<int, char> letters = {{530, 'l'},  {750, 'm'},  {1060, 'h'}, {800, 'a'},
                                         {1066, 'b'}, {1333, 'c'}, {1600, 'd'}};
    std::string pattern;
    for (const Note& note : melody)
        if (note.level & Note::STANDARD)
            pattern += letters.at((note.frequencyCode + 1) * 1000 / Note::CODES_PER_KILOHERTZ);
        else if (note.duration >= 50 && !pattern.ends_with(' '))
            pattern += ' ';
    return pattern;
}

TEST(ToneMelodies, RingsHaveTheirPatterns) {
    const struct {
        ClassicRingStyle style;
        int alertType;
        const char* pattern;
    } CASES[] = {{us, 58, "mmmmmmmmmmmmmmmmmmmmmmmm "},
                 {us, 61, "mmmmmmmmmmmmllllhhhhhhhh "},
                 {us, 72, "mmmm hhhllllhhhh "},
                 {us, 81, "mmmm mmm lllhhhhl "},
                 {us, 87, " hll "},
                 {us, 90, "m "},
                 {european, 91, "mmmm "},
                 {european, 58, "abcabc "},
                 {european, 67, "bcdbcdbcd "},
                 {european, 74, "abc "},
                 {european, 89, " lhl "}};
    for (const auto& row : CASES)
        EXPECT_EQ(patternOf(ringMelody(row.style, row.alertType)), row.pattern) << row.alertType;
    EXPECT_EQ(ringMelody(us, 58).size(), 51u);
    // The size also covers short gaps that the pattern leaves out: "abcabc " has 7 characters, but
    // the melody has 11 notes.
    EXPECT_EQ(ringMelody(european, 58).size(), 11u);
    // 57 and 92 lie just outside the known types and must give an empty melody.
    EXPECT_TRUE(ringMelody(us, 57).empty() && ringMelody(us, 92).empty());
}

TEST(ToneMelodies, EveryRingIsAnotherAndKeepsThePeriodWithRoomToRepeat) {
    for (const ClassicRingStyle style : {us, european}) {
        // Begins anew for each style, so rings are compared only within their own style.
        std::vector<Melody> earlier;
        for (int type = 58; type <= 89; ++type) {
            const Melody ring = ringMelody(style, type);
            EXPECT_NEAR(milliseconds(ring), 5150, 60) << type;
            // Strictly less, so that at least one place stays free after the longest ring.
            EXPECT_LT(ring.size(), MAX_NOTES);
            EXPECT_EQ(std::ranges::count(earlier, ring), 0) << type;
            earlier.push_back(ring);
        }
    }
}

}  // namespace
