/*
 * Checks the entry of characters: what each digit key offers when tapped, the strip that shows
 * these candidates, and the overlay in which a symbol is picked from a table. The strip is judged
 * by its painted pixels, the overlay by its selected text, its row and the first row shown. The
 * overlay's table depends on the global text size option, so its fixture sets that back to 1 after
 * each test.
 */
#include <gtest/gtest.h>

#include <functional>

#include "manager/graphics/display/displayState.h"
#include "manager/graphics/line/multiTapTable.h"
#include "manager/graphics/line/symbolLine.h"
#include "manager/graphics/line/symbolOverlay.h"
#include "tests/support/displayPicture.h"

namespace {

TEST(MultiTapTable, EveryKeyOffersItsDigit) {
    for (int method = 0; method < INPUT_METHODS; ++method)
        for (int key = 0; key < 10; ++key) {
            const std::u16string_view upper = multiTapCharacters(method, key, MULTITAP_UPPER);
            const char16_t digit = static_cast<char16_t>(u'0' + key);
            EXPECT_NE(upper.find(digit), upper.npos) << method << ", " << key;
            // The digit has the same position in both cases, for example index 3 in ABC2, so the
            // same number of taps reaches it.
            EXPECT_EQ(upper.find(digit), multiTapCharacters(method, key, MULTITAP_LOWER).find(digit));
            EXPECT_EQ(multiTapCharacters(method, key, MULTITAP_DIGITS), std::u16string(1, digit));
        }
    EXPECT_EQ(multiTapCharacters(1, 2, MULTITAP_UPPER), u"ABC2ÀÁÂÃÄÅÇ");
    EXPECT_EQ(multiTapCharacters(18, 2, MULTITAP_UPPER), u"ABC2");  // a stored method that is not in the table
    // A key beyond the table gives an empty text.
    EXPECT_EQ(multiTapCharacters(0, 12, MULTITAP_UPPER), u"");
    EXPECT_EQ(asciiTapCharacters(1).size(), 33u);
}

TEST(SymbolLine, MarksTheCandidateThatWasTapped) {
    DisplayPicture display(MODELTYPE5341);
    CSymbolLine strip;
    strip.setCandidates(u"ABC2ÀÁÂÃÄÅÇ", false);
    EXPECT_EQ(std::u16string(strip.getFieldString(0)), u"[ A B C 2 À Á Â Ã Ä Å Ç ]");
    CQTSurface::getInstance()->AddItem(&strip);
    strip.start();
    // A deep copy, so that the second painting cannot alter the picture it is compared with.
    const QImage plain = display.paint().copy();
    strip.setCandidateMark(0, true);
    const QImage marked = display.paint().copy();
    // The A turns white on black. From the B on, the strip is unchanged.
    const int bracket = CQTSurface::getInstance()->textWidth(u"[ A B");
    const int top = strip.rect().top;
    const int height = strip.height();
    EXPECT_NE(marked.copy(0, top, bracket, height), plain.copy(0, top, bracket, height));
    EXPECT_EQ(marked.copy(bracket, top, 400, height), plain.copy(bracket, top, 400, height));
}

class SymbolOverlay : public testing::Test {
protected:
    ~SymbolOverlay() override { displayState.textSizeOption = 1; }

    DisplayPicture display{MODELTYPE5341};  // has six rows
    CSymbolOverlay overlay{displayLayout(MODELTYPE5341, ScreenStyle::ordinary)};
};

TEST_F(SymbolOverlay, GoesRoundItsTable) {
    using Move = std::function<int(CSymbolOverlay&)>;
    const Move left = [](CSymbolOverlay& o) { return o.moveLeft(true); };
    const Move right = [](CSymbolOverlay& o) { return o.moveRight(true); };
    const Move up = &CSymbolOverlay::moveUp;
    const Move down = &CSymbolOverlay::moveDown;
    const Move pageUp = &CSymbolOverlay::pageUp;
    const Move pageDown = &CSymbolOverlay::pageDown;
    // Each case begins at the first symbol. The large table has rows 0 to 30 and the ASCII table
    // rows 0 to 3, and moves go round at both ends. Moving left from the start reaches row 30, and
    // since six rows are visible, the first one shown is 25. Two pages up from there go by way of
    // row 24 to row 18, with rows 13 to 18 visible.
    const struct {
        bool ascii;
        std::vector<Move> moves;
        const char16_t* symbol;
        int row, firstRow;
    } cases[] = {
        {false, {}, u"-", 0, 0},
        {false, {left}, u"я", 30, 25},
        {false, {left, right}, u"-", 0, 0},
        {false, {up, right}, u"-", 0, 0},               // after the only letter of the last row
        {false, {pageDown, pageDown}, u"Ź", 12, 12},    //
        {false, {left, pageUp, pageUp}, u"ł", 18, 13},  //
        {false, {pageUp, down}, u"-", 0, 0},            //
        {false, {right, up, down}, u" ", 0, 0},         // keeps its column across a shorter row
        {true, {up}, u"|", 3, 0},                       //
        {true, {left}, u"~", 3, 0},                     //
        {true, {down, down, down, down}, u"!", 0, 0},   //
        {true, {pageDown}, u"|", 3, 0},
    };
    for (size_t i = 0; i < std::size(cases); ++i) {
        SCOPED_TRACE(i);
        // One overlay serves all cases, so the table is chosen and the selection reset before the
        // moves.
        overlay.setAsciiTblFlag(cases[i].ascii);
        overlay.reset();
        for (const Move& move : cases[i].moves)
            EXPECT_EQ(move(overlay), 1);
        EXPECT_EQ(overlay.getSelectedText(), cases[i].symbol);
        EXPECT_EQ(overlay.getSelectedLine(), cases[i].row);
        EXPECT_EQ(overlay.getFirstVisibleLine(), cases[i].firstRow);
    }
}

// The first press selects the start of the row and each further press the next symbol. Row 3 holds
// three symbols, so the fourth press is back at the first.
TEST_F(SymbolOverlay, LineKeysStepThroughTheirRow) {
    overlay.setAsciiTblFlag(true);
    EXPECT_EQ(overlay.selectScreenRow(3), 1);
    EXPECT_EQ(overlay.selectScreenRow(3), 1);
    EXPECT_EQ(overlay.getSelectedText(), u"}");
    overlay.selectScreenRow(3);
    overlay.selectScreenRow(3);
    EXPECT_EQ(overlay.getSelectedText(), u"|");
    // The ASCII table ends at row 3, so there is nothing to select here.
    EXPECT_EQ(overlay.selectScreenRow(4), -3);
}

// The selection stands at the end of the longer table when the option shortens it. Reading it must
// give a symbol in the last remaining row, 2, and not look beyond the table.
TEST_F(SymbolOverlay, StaysWithinATableThatBecameShorter) {
    overlay.moveLeft(true);
    displayState.textSizeOption = 0;
    EXPECT_EQ(overlay.getSelectedText(), u"=");
    EXPECT_EQ(overlay.getSelectedLine(), 2);
    EXPECT_EQ(overlay.getFirstVisibleLine(), 0);
    EXPECT_EQ(overlay.selectScreenRow(3), -3);
    overlay.moveUp();
    EXPECT_EQ(overlay.getSelectedText(), u"&");
}

}  // namespace
