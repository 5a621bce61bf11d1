/*
 * Checks how widgets paint, store their texts and place the cursor, mostly by painting a picture
 * and looking at its pixels. A widget joins the picture through AddItem, or through a parent that
 * is already in it. A repaint merely requests drawing; the drawing happens at the next paint of
 * the display, where it can be counted and its area compared. The text and cursor functions are
 * also called directly.
 */
#include "manager/graphics/widget/widget.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "manager/graphics/display/languageTexts.h"
#include "manager/graphics/surface/textPositions.h"
#include "manager/resources/texts/textIds.h"
#include "tests/support/displayPicture.h"
#include "tests/support/ink.h"
#include "tests/support/windowWatcher.h"

namespace {

// A framed box that shows field 0 and counts how often it is drawn.
class TextWidget : public CWidget {
public:
    explicit TextWidget(const CRect& rect) : CWidget(rect) {}
    void draw() override {
        ++paints;
        m_surface->FillRect(0, 0, width(), height(), COLOUR_BLACK, COLOUR_WHITE);
        // The box for the text ends at width() - 3. In a widget 100 wide, the text has columns 2
        // to 97, 98 stays blank and 99 is the frame; the cursor test relies on this.
        used = drawFieldText(0, alignment, false, {2, 0, width() - 3, height() - 1}, COLOUR_BLACK);
    }
    int alignment = ALIGN_LEFT;
    int used = 0;
    int paints = 0;
};

TEST(Widget, DrawsLinesAndRectanglesToThePixel) {
    struct Frame : CWidget {
        Frame() : CWidget(CRect::ofSize(10, 10, 20, 10)) {}
        void draw() override {
            m_surface->FillRect(0, 0, 20, 10, COLOUR_BLACK, COLOUR_WHITE);
            m_surface->DrawLine(5, 5, 7, 5, COLOUR_BLACK);
        }
    };
    DisplayPicture display(MODELTYPE5308);
    auto frame = makeWidget<Frame>();
    CQTSurface::getInstance()->AddItem(frame.get());
    const QImage picture = display.paint();
    std::string row;
    // Reads display row 15, which is row 5 of the widget, from one pixel left of it to one pixel
    // right. The frame appears at x = 10 and 10 + 19 = 29, and the line from 5 to 7 at x = 15 to
    // 17, both ends included.
    for (int x = 9; x < 31; ++x)
        row += qGray(picture.pixel(x, 15)) < 128 ? '#' : '.';
    EXPECT_EQ(row, ".#....###...........#.");
    EXPECT_FALSE(hasInk(picture, {10, 9, 29, 9}));
    EXPECT_TRUE(hasInk(picture, {10, 10, 10, 10}));
    EXPECT_TRUE(hasInk(picture, {29, 19, 29, 19}));
}

TEST(Widget, PaintsOnlyWhatChanged) {
    DisplayPicture display(MODELTYPE5341);
    auto parent = makeWidget<TextWidget>(CRect::ofSize(0, 100, 400, 100));
    auto child = makeWidget<TextWidget>(CRect::ofSize(10, 10, 100, 30));
    auto other = makeWidget<TextWidget>(CRect::ofSize(0, 0, 100, 30));
    child->setParentItem(parent.get());
    CQTSurface::getInstance()->AddItem(parent.get());
    CQTSurface::getInstance()->AddItem(other.get());
    for (auto* widget : {parent.get(), child.get(), other.get()})
        widget->start();
    display.paint();
    // The first paint draws everything, so counting starts after it.
    other->paints = 0;
    int wakeUps = 0;
    Scene::instance().setWakeUp([&] { ++wakeUps; });

    child->setFieldText(u"new", 0);
    child->repaint();
    child->repaint();
    // The second repaint finds a request already pending and must not wake the painter again.
    EXPECT_EQ(wakeUps, 1);
    display.paint();
    // The child's position is relative to its parent: (10, 10) inside a parent at (0, 100) is (10,
    // 110) on the display.
    EXPECT_THAT(display.changes(), testing::ElementsAre(CRect::ofSize(10, 110, 100, 30)));
    EXPECT_EQ(other->paints, 0);
    display.paint();
    EXPECT_TRUE(display.changes().empty());

    child->suspendPaint();
    child->repaint();
    child->repaint();
    display.paint();
    EXPECT_TRUE(display.changes().empty());
    // Repaints requested during the suspension are not lost, but they result in a single changed
    // area.
    child->resumePaint(true);
    display.paint();
    EXPECT_EQ(display.changes().size(), 1u);

    parent->setVisible(false);
    EXPECT_FALSE(hasInk(display.paint(), {0, 100, 399, 199}));
    // A child is hidden along with its parent, so its repaint must not change the display.
    child->repaint();
    display.paint();
    EXPECT_TRUE(display.changes().empty());
}

TEST(Widget, TheWindowShowsAChangeAndThenRests) {
    using namespace std::chrono_literals;
    WindowWatcher window(MODELTYPE5341);
    ASSERT_TRUE(window.awaitPaint());
    auto widget = makeWidget<TextWidget>(CRect::ofSize(0, 0, 100, 30));
    CQTSurface::getInstance()->AddItem(widget.get());
    ASSERT_TRUE(window.awaitPaint());
    // Gives a superfluous second paint time to show up before the paints are counted.
    window.watchFor(100ms);
    EXPECT_EQ(widget->paints, 1);
    EXPECT_EQ(window.watchFor(500ms).paints, 0u);
    EXPECT_EQ(widget->paints, 1);
}

TEST(Widget, ADeletedWidgetLeavesThePicture) {
    DisplayPicture display(MODELTYPE5308);
    auto parent = makeWidget<TextWidget>(CRect::ofSize(0, 0, 50, 50));
    // Lies to the right of its parent, which is 50 wide, so ink from x = 60 on can come just from
    // the child.
    auto child = makeWidget<TextWidget>(CRect::ofSize(60, 0, 50, 50));
    child->setParentItem(parent.get());
    CQTSurface::getInstance()->AddItem(parent.get());
    EXPECT_TRUE(hasInk(display.paint(), {60, 0, 109, 49}));
    child.reset();
    EXPECT_FALSE(hasInk(display.paint(), {60, 0, 109, 49}));

    child = makeWidget<TextWidget>(CRect::ofSize(60, 0, 50, 50));
    child->setParentItem(parent.get());
    display.paint();
    // The child's own pointer is not reset; removing the parent alone must take both out of the
    // picture.
    parent.reset();
    EXPECT_FALSE(hasInk(display.paint(), {0, 0, 109, 49}));
}

TEST(Widget, FieldsHoldTextsOrTextIds) {
    DisplayPicture display(MODELTYPE5341);
    TextWidget widget({0, 0, 99, 29});
    const std::u16string longText(300, u'x');
    EXPECT_EQ(widget.setFieldText(longText.c_str(), 0), 1);
    // An ordinary field cuts the 300 characters down to 50; the field being edited further down
    // keeps 200.
    EXPECT_EQ(std::u16string_view(widget.getFieldString(0)).size(), 50u);
    // Field 15 does not exist: setting it returns 0 and reading it gives a null pointer, so
    // callers must not use the string unchecked.
    EXPECT_EQ(widget.setFieldText(u"a", 15), 0);
    EXPECT_EQ(widget.getFieldString(15), nullptr);

    EXPECT_EQ(widget.setFieldMLS(TEXT_PHONE, 1), 1);
    EXPECT_EQ(std::u16string(widget.getFieldString(1)), u"Phone");
    // NO_TEXT_ID is accepted and leaves the field empty, whereas TEXT_ID_COUNT is refused with -1.
    EXPECT_EQ(widget.setFieldMLS(NO_TEXT_ID, 1), 1);
    EXPECT_EQ(std::u16string(widget.getFieldString(1)), u"");
    EXPECT_EQ(widget.setFieldMLS(TEXT_ID_COUNT, 1), -1);

    // A text that is being edited may be longer.
    widget.setEditField(false, 2, false);
    widget.setFieldText(longText.c_str(), 2, AUTOMATIC);
    EXPECT_EQ(std::u16string_view(widget.getFieldString(2)).size(), 200u);
}

// Returns the left edge of the block cursor, or -1 if it is not visible. Detects it above the small letters, where
// nothing else is drawn.
int blockCursorAt(const QImage& picture) {
    constexpr int ABOVE_LETTERS = 4;
    // Columns 0 and 99 are left out because the frame would be taken for the cursor.
    for (int x = 1; x < 99; ++x)
        if (hasInk(picture, {x, ABOVE_LETTERS, x, ABOVE_LETTERS}))
            return x;
    return -1;
}

TEST(Widget, KeepsTheCursorOfALongTextInView) {
    DisplayPicture display(MODELTYPE5341);
    auto widget = makeWidget<TextWidget>(CRect::ofSize(0, 0, 100, 30));
    CQTSurface::getInstance()->AddItem(widget.get());
    widget->start();
    widget->setEditField(false, 0, false);
    // Narrow dots followed by wide letters: the distance to scroll cannot be derived from the
    // number of characters alone.
    const std::u16string text = std::u16string(100, u'.') + std::u16string(100, u'm');
    widget->setFieldText(text.c_str(), 0, AUTOMATIC);
    // The jumps go to both ends, across the change of width at 100, and one step back from 150 to
    // 149.
    for (int position : {199, 0, 20, 104, 150, 149, 199}) {
        DisplayLock lock;  // prevents a commit in between
        widget->setEditCursor(CWidget::BLOCK_CURSOR, 0, position, false, true);
        CWidget::cancelPendingCommit();
        widget->repaint();
        const QImage picture = display.paint();
        // The text starts at column 2. The -1 for an invisible cursor fails this check as well.
        EXPECT_GE(blockCursorAt(picture), 2) << position;
        EXPECT_FALSE(hasInk(picture, {98, 1, 98, 28})) << position;  // nothing is drawn outside the box
    }
}

TEST(Widget, TheCursorFollowsATextThatRunsRightToLeft) {
    DisplayPicture display(MODELTYPE5341);
    const std::u16string name = u"משה כהן";
    const int width = CQTSurface::getInstance()->textWidth(name);
    // The direction comes from the text and not from the language, so both settings must give the
    // same positions. The name has 7 units: offset 0 is at the right edge, at the full width, and
    // offset 7 at the left edge, at 0.
    for (const bool language : {false, true}) {
        setLanguageTexts(std::make_shared<LanguageTexts>(LanguageTexts{.rightToLeft = language}));
        DisplayLock lock;
        EXPECT_NEAR(cursorOffset(name, 0), width, 1);
        EXPECT_NEAR(cursorOffset(name, 7), 0, 1);
        EXPECT_NEAR(spanOfUnits(name, 6, 1).left, 0, 1);
        const auto [left, first] = spanOfUnits(name, 0, 1);
        EXPECT_NEAR(left + first, width, 1);
        EXPECT_NEAR(first, CQTSurface::getInstance()->textWidth(u"מ"), 1);
    }
    // A space at the end has a width, and numbers run left to right even in a right-to-left text.
    DisplayLock lock;
    // The right-to-left language of the loop's last turn is still in force. In the name followed
    // by " 12", the number stands leftmost, and its first digit, unit 8, is to the left of the
    // second, so it starts at 0.
    EXPECT_NEAR(spanOfUnits(name + u" 12", 8, 1).left, 0, 1);
    EXPECT_NEAR(cursorOffset(u"a ", 2), CQTSurface::getInstance()->textWidth(u"a "), 1);
    EXPECT_NEAR(cursorOffset(name + u" ", 0), CQTSurface::getInstance()->textWidth(name + u" "), 1);
    EXPECT_GT(spanOfUnits(u"a ", 1, 1).width, 0);
    // The language is global and would otherwise carry over into the next test.
    setLanguageTexts(nullptr);
}

}  // namespace
