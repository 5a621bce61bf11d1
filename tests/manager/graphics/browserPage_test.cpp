/*
 * Draws on the browser page and checks the pixels that reach the display. Rows, lines and pictures
 * go to a page that is not visible at first; showBrowserPage() commits it, and the web panel shows
 * the part chosen by its scroll position. The tests rely on this order: draw, commit, scroll, then
 * compare with an earlier image. A second group checks how the text functions count the characters
 * that fit a width.
 */
#include "manager/graphics/screen/browserPage.h"

#include <QBuffer>

#include "core/messages/taskNumbers.h"
#include "manager/graphics/panel/webPanel.h"
#include "manager/graphics/screen/textMeasure.h"
#include "manager/graphics/surface/textFit.h"
#include "tests/manager/graphics/screenTest.h"

namespace {

// Both include the opaque alpha byte, because QImage::pixel() returns it as well.
constexpr QRgb WHITE = 0xffffffff, BLACK = 0xff000000;

// Starts each test with a white page that is already committed, so that what a test finds on it
// was drawn by that test.
class BrowserPage : public ScreenTest {
protected:
    BrowserPage() {
        views.createPermanentWidgets();
        // The cast gives null if the screen has a panel of another kind, so a test has to check
        // the pointer before using it.
        panel = dynamic_cast<CWebPanel*>(views.showScreen(TASK_WBMONITOR));
        ClearScreenArea(0xffffff);
        showBrowserPage();
    }

    // Commits what was drawn and returns a separate copy, which later drawing cannot change.
    QImage page() {
        showBrowserPage();
        return views.getScreenImage()->copy();
    }
    static QByteArray blackPicture(int width, int height) {
        QImage picture(width, height, QImage::Format_Mono);
        picture.fill(Qt::black);
        // Both entries of the colour table are black, so the picture is black whichever index the
        // fill has used. One bit per pixel keeps even 2000 x 2000 pixels at about half a megabyte.
        picture.setColorTable({BLACK, BLACK});
        QBuffer buffer;
        picture.save(&buffer, "PNG");
        return buffer.data();
    }

    CWebPanel* panel = nullptr;
    const int lineHeight = layout.listBox[0].height();
};
INSTANTIATE_TEST_SUITE_P(Displays, BrowserPage, THREE_DISPLAYS);

TEST_P(BrowserPage, IsDrawnRowByRowAndShownAsACopy) {
    ASSERT_TRUE(panel);
    panel->setTitle(u"Canteen", true);
    const QImage empty = display.paint().copy();

    const std::u16string text = u"The canteen serves soup, เส้นก๋วยเตี๋ยว and 饺子 until two.";
    const int below = DrawBrowserTextRow({.text = text});
    EXPECT_EQ(below, 2);
    int line =
        DrawBrowserIconRow({.text = u"Call the kitchen", .line = below, .underlined = true, .textColour = 0x0000c0});
    line = DrawBrowserCheckRow({.text = u"Soup", .line = line}, true);
    line = DrawBrowserFlagRow({.text = u"Salad", .line = line}, false);
    line = DrawBrowserRow({.text = u"Save the number", .line = line, .textColour = 0xffff00});
    line = DrawBrowserTextRow({.text = u"[4711]", .line = line, .alignment = 'C', .oneLine = true, .cursor = 5});
    const unsigned char chequered[] = {0xaa, 0x55, 0xaa, 0x55, 0xaa, 0x55, 0xaa, 0x55};
    CBrowserImage picture(8, 8, chequered, sizeof chequered);
    picture.firstLine = line;
    // Unlike the rows, a picture returns the last line it touches. Eight pixels fit in one line,
    // so that is the line it began on.
    EXPECT_EQ(picture.draw(line), line);
    EXPECT_EQ(DrawBrowserTextRow({.text = text, .line = BROWSER_LINES - 1}), BROWSER_LINES);  // truncated at the end
    // Even a forced repaint must show the committed page and not the rows drawn since.
    panel->repaint();
    EXPECT_EQ(display.paint(), empty);  // not committed yet

    const auto show = [&](int firstLine, const char* name) {
        // The picture is on the last line in use, and lines count from 0, so the page has line + 1
        // of them.
        panel->setScrollPosition(firstLine, line + 1);
        return look(name);
    };
    const QImage top = show(0, "browser-top");
    EXPECT_NE(part(top, layout.listBox[0]), part(empty, layout.listBox[0]));
    // Marks the row of the icon as focused. The same call with false must bring back exactly the
    // former pixels.
    DrawImageInverted(below, true, 0x0000c0, 0xffffff);
    const QImage focused = show(0, "browser-focus");
    EXPECT_NE(part(focused, layout.listBox[below]), part(top, layout.listBox[below]));
    DrawImageInverted(below, false, 0x0000c0, 0xffffff);
    EXPECT_EQ(show(0, "browser-plain"), top);
    EXPECT_NE(show(4, "browser-below"), top);
}

TEST_P(BrowserPage, TakesLinesFromEitherEndAndCutsThemAtItsEdge) {
    // The ends are given in reverse and both belong to the line: 17 and 21 are black, 16 and 22
    // stay white.
    DrawVLine(10, 21, 17, 0x000000);
    // Runs from far beyond the right edge back to 20, so it has to be cut at the last column.
    DrawHLine(100000, 20, 30, 0x000000);
    SetDrawColor(5, 5, COLOUR_BLACK);
    // Lies outside the page and must be ignored.
    SetDrawColor(-5, 1000000, COLOUR_BLACK);
    const QImage drawn = page();
    for (const QPoint& black : {QPoint(10, 17), {10, 21}, {20, 30}, {drawn.width() - 1, 30}, {5, 5}})
        EXPECT_EQ(drawn.pixel(black), BLACK);
    for (const QPoint& white : {QPoint(10, 16), {10, 22}, {19, 30}, {5, 6}})
        EXPECT_EQ(drawn.pixel(white), WHITE);
}

TEST_P(BrowserPage, PlacesPicturesAndRefusesTooLargeOnes) {
    const QByteArray small = blackPicture(20, lineHeight + 1);
    EXPECT_EQ(drawJPEGImage(small.data(), 0, 0, 20, 99, 100, 100, 'R', small.size()), 1);
    EXPECT_EQ(page().pixel(80, 0), BLACK);
    EXPECT_EQ(page().pixel(79, 0), WHITE);
    EXPECT_EQ(drawJPEGImage(small.data(), 0, 0, 20, 99, 10, 10, 'L', small.size()), -1);
    EXPECT_EQ(drawJPEGImage(nullptr, 0, 0, 20, 20, 100, 100, 'L', 9), -1);

    CBrowserImage picture(small.data(), small.size());
    picture.firstLine = 4;
    EXPECT_EQ(picture.drawClipped({0, 0, 9, 9999}), 5);
    EXPECT_EQ(page().pixel(9, 4 * lineHeight), BLACK);
    EXPECT_EQ(page().pixel(10, 4 * lineHeight), WHITE);
    // Spaces this large would overflow if they were simply added. The answer stays on the last
    // line of the page.
    picture.verticalSpace = picture.horizontalSpace = INT_MAX;
    EXPECT_EQ(picture.draw(-1), BROWSER_LINES - 1);

    const QByteArray huge = blackPicture(2000, 2000);
    EXPECT_TRUE(CBrowserImage(huge.data(), huge.size()).isEmpty());
    EXPECT_TRUE(CBrowserImage("no picture", 10).isEmpty());
    // Each row starts with a new byte: 9 pixels take 2 bytes, so two rows need 4. Packed without
    // gaps, the 18 bits would have fitted into these 3.
    const unsigned char tooFew[3] = {};
    EXPECT_TRUE(CBrowserImage(9, 2, tooFew, sizeof tooFew).isEmpty());
}

using TextMeasure = ScreenTest;
INSTANTIATE_TEST_SUITE_P(Display, TextMeasure, ONE_DISPLAY);

TEST_P(TextMeasure, CountsWhatFitsFromEitherEnd) {
    const char16_t* text = u"0123456789";  // all have the same width
    // Leaves room for exactly four digits.
    const int right = 10 + TextWidth(text, 4);
    EXPECT_EQ(DrawTextLine(text, 10, 0, right, 0, 0, true, false), 4);
    // Fitted from the end, the answer is the index of the first character shown: 10 - 4 = 6. In
    // the next call trailing blanks are not counted, so it stays 6.
    EXPECT_EQ(DrawTextLine(text, 10, 0, right, 0, 0, false, false), 6);
    EXPECT_EQ(DrawTextLine(u"0123456789   ", 10, 0, right, 0, 0, false, true), 6);
    // Four digits fit. Forwards the last of them has index 3; backwards from 7 the first is 7 - 4
    // = 3.
    EXPECT_EQ(WinIndexText(10, right, text, 10), 3);
    EXPECT_EQ(WinIndexTextReverse(10, right, text, 7), 3);

    const int inRow = TextFitsWidth(text, 4);
    // TextFitsWidth() keeps to the font of the rows, while TextWidth() follows the size set here.
    CQTSurface::getInstance()->SetFontSize(40);
    EXPECT_EQ(TextFitsWidth(text, 4), inRow);
    EXPECT_GT(TextWidth(text, 4), inRow);
    EXPECT_EQ(DrawTextClipped(text), 10);
    const std::u16string many(200, u'0');
    // What is left of the row must be narrower than about four digits.
    EXPECT_NEAR(TextFitsWidth(many.c_str(), DrawTextClipped(many.c_str())), layout.listLine[0].width(), inRow);
    // The surface is shared by all tests, so the large font must not remain set.
    CQTSurface::getInstance()->ResetFontSize();
}

}  // namespace
