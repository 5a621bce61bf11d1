#include "manager/graphics/widget/widget.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "manager/graphics/display/languageTexts.h"
#include "tests/support/displayPicture.h"

namespace {

class TextWidget : public CWidget {
public:
    explicit TextWidget(const CRect& rect) : CWidget(rect) {}
    void draw() override {
        ++paints;
        m_surface->FillRect(0, 0, width(), height(), COLOUR_BLACK, COLOUR_WHITE);
        used = drawFieldText(0, alignment, false, {2, 0, width() - 3, height() - 1}, COLOUR_BLACK);
    }
    int alignment = ALIGN_LEFT;
    int used = 0;
    int paints = 0;
};

bool hasInk(const QImage& picture, const CRect& area) {
    for (int y = area.top; y <= area.bottom; ++y)
        for (int x = area.left; x <= area.right; ++x)
            if (qGray(picture.pixel(x, y)) < 128)
                return true;
    return false;
}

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
    other->paints = 0;
    int wakeUps = 0;
    Scene::instance().setWakeUp([&] { ++wakeUps; });

    child->setFieldText(u"new", 0);
    child->repaint();
    child->repaint();
    EXPECT_EQ(wakeUps, 1);
    display.paint();
    EXPECT_THAT(display.changes(), testing::ElementsAre(CRect::ofSize(10, 110, 100, 30)));
    EXPECT_EQ(other->paints, 0);
    display.paint();
    EXPECT_TRUE(display.changes().empty());

    child->suspendPaint();
    child->repaint();
    child->repaint();
    display.paint();
    EXPECT_TRUE(display.changes().empty());
    child->resumePaint(true);
    display.paint();
    EXPECT_EQ(display.changes().size(), 1u);

    parent->setVisible(false);
    EXPECT_FALSE(hasInk(display.paint(), {0, 100, 399, 199}));
    child->repaint();
    display.paint();
    EXPECT_TRUE(display.changes().empty());
}

TEST(Widget, ADeletedWidgetLeavesThePicture) {
    DisplayPicture display(MODELTYPE5308);
    auto parent = makeWidget<TextWidget>(CRect::ofSize(0, 0, 50, 50));
    auto child = makeWidget<TextWidget>(CRect::ofSize(60, 0, 50, 50));
    child->setParentItem(parent.get());
    CQTSurface::getInstance()->AddItem(parent.get());
    EXPECT_TRUE(hasInk(display.paint(), {60, 0, 109, 49}));
    child.reset();
    EXPECT_FALSE(hasInk(display.paint(), {60, 0, 109, 49}));
}

TEST(Widget, FieldsHoldTextsOrTextIds) {
    DisplayPicture display(MODELTYPE5341);
    TextWidget widget({0, 0, 99, 29});
    const std::u16string longText(300, u'x');
    EXPECT_EQ(widget.setFieldText(longText.c_str(), 0), 1);
    EXPECT_EQ(std::u16string_view(widget.getFieldString(0)).size(), 50u);
    EXPECT_EQ(widget.setFieldText(u"a", 15), 0);
    EXPECT_EQ(widget.getFieldString(15), nullptr);

    EXPECT_EQ(widget.setFieldMLS(455, 1), 1);
    EXPECT_EQ(std::u16string(widget.getFieldString(1)), u"Phone");
    EXPECT_EQ(widget.setFieldMLS(NO_TEXT_ID, 1), 1);
    EXPECT_EQ(std::u16string(widget.getFieldString(1)), u"");
    EXPECT_EQ(widget.setFieldMLS(1264, 1), -1);

    // A text that is being edited may be longer.
    widget.setEditField(false, 2, false);
    widget.setFieldText(longText.c_str(), 2, AUTOMATIC);
    EXPECT_EQ(std::u16string_view(widget.getFieldString(2)).size(), 200u);
}

TEST(Widget, KeepsTheCursorOfALongTextInView) {
    DisplayPicture display(MODELTYPE5341);
    auto widget = makeWidget<TextWidget>(CRect::ofSize(0, 0, 100, 30));
    CQTSurface::getInstance()->AddItem(widget.get());
    widget->setEditField(false, 0, false);
    widget->setFieldText(u"....................................................W", 0, AUTOMATIC);
    for (int position : {AUTOMATIC, 0, 20, AUTOMATIC}) {
        widget->setEditCursor(CWidget::LINE_CURSOR, 0, position, true, true);
        widget->start();
        const QImage picture = display.paint();
        // The dots stand on the base line: above it there is only the cursor, and the letter where it is in view.
        EXPECT_TRUE(hasInk(picture, {2, 6, 97, 10})) << position;
        widget->stop();
    }
}

}  // namespace
