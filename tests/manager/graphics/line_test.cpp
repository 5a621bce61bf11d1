/*
 * Checks lines in two ways: by the values and texts they report, and by the picture they leave on
 * the display. Most tests fill a StatusLineRecord, hand it to the line with setLineData() and,
 * where places or colours matter, put the line on the surface, call for a repaint and paint. Field
 * rectangles are read after that painting. The edit line and the auxiliary line are set through
 * their own methods too, whose return values tell whether they accepted the input. displayState is
 * shared by all lines, so a test that changes it puts it back.
 */
#include "manager/graphics/line/line.h"

#include <gtest/gtest.h>

#include "manager/graphics/display/displayState.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/line/auxWidget.h"
#include "manager/graphics/line/editLine.h"
#include "manager/graphics/line/zpxLine.h"
#include "manager/graphics/surface/pictureDecoder.h"
#include "tests/support/displayPicture.h"

namespace {

// Gives the text that the widget hands out, which need not be the text it paints: a password being
// edited is handed out in plain form but painted as asterisks.
std::u16string shown(const CWidget& widget, int field) {
    return widget.getFieldString(field);
}

// A line mode in the record goes before the default of 5, unless it is out of range, like -1 and
// 300. The id 210 is in range but has no template; the line keeps it as its type and borrows the
// template of plain text.
TEST(Line, TakesTheTemplateOfTheRecordOrTheDefault) {
    DisplayPicture display(MODELTYPE5341);
    // The display is made before the line, here and in the other tests, so at the end the line is
    // destroyed while the display still exists.
    CAppLine line(0, displayLayout(MODELTYPE5341, ScreenStyle::ordinary));
    StatusLineRecord record;
    const struct {
        int lineMode, expected;
    } cases[] = {{-1, 5}, {300, 5}, {LINE_LABEL_VALUE, LINE_LABEL_VALUE}, {210, 210}};
    for (const auto& [lineMode, expected] : cases) {
        record.lineMode = lineMode;
        line.setLineData(record, 5);
        EXPECT_EQ(line.getLineType(), expected);
    }
    EXPECT_EQ(&lineTemplate(210), &lineTemplate(LINE_TEXT));
    EXPECT_EQ(&lineTemplate(-1), &lineTemplate(LINE_TEXT));
}

TEST(Line, ShowsAPasswordOnlyToTheLineThatEditsIt) {
    DisplayPicture display(MODELTYPE5341);
    CAppLine line(0, displayLayout(MODELTYPE5341, ScreenStyle::ordinary));
    StatusLineRecord record;
    record.fields[1].setText(u"123");
    line.setLineData(record, LINE_EDIT_PASSWORD);
    EXPECT_EQ(shown(line, 1), u"***");
    line.setHighlight(true);
    // The record is handed over again, since the line decides between text and asterisks with the
    // highlight it has at that moment.
    line.setLineData(record, LINE_EDIT_PASSWORD);
    EXPECT_EQ(shown(line, 1), u"123");

    // The text must not be visible in the picture either.
    CQTSurface::getInstance()->AddItem(&line);
    // The copy is needed because the next painting may change the picture that paint() returns.
    const QImage first = display.paint().copy();
    // The new password has three characters like the old one. One of another length would give a
    // different number of asterisks and so a different picture.
    record.fields[1].setText(u"789");
    line.setLineData(record, LINE_EDIT_PASSWORD);
    line.repaint();
    EXPECT_EQ(display.paint(), first);
}

// Compares the whole row, pixel by pixel, with the expected picture or with plain white. The
// choice depends on the layout, the state icon, the highlight and whether the phone has two
// columns: a plain half row gets a picture with two columns and stays white without, while the
// white half row stays white even with them.
TEST(Line, CallStatesChooseThePictureBehindTheRow) {
    DisplayPicture display(MODELTYPE5311);
    const DisplayLayout& full = displayLayout(MODELTYPE5311, ScreenStyle::ordinary);
    const DisplayLayout& half = displayLayout(MODELTYPE5311, ScreenStyle::twoColumns);
    const struct {
        const DisplayLayout& layout;
        int state;
        bool highlight, module;
        const char* picture;  // nullptr for a plain white row
    } cases[] = {
        {full, WIDGET_ICON_ROW_ALERTING, true, false, "phone/line_incoming_selected.jpg"},
        {full, WIDGET_ICON_ROW_IDLE, false, false, "phone/line_idle_normal.jpg"},
        {full, 0, true, false, "common/line/line_basic_selected.jpg"},
        {half, WIDGET_ICON_ROW_HELD, false, false, "common/line/line_hold_half_normal.jpg"},
        {half, WIDGET_ICON_PLAIN, false, true, "common/line/line_basic_half_normal.jpg"},
        {half, WIDGET_ICON_PLAIN, false, false, nullptr},
        {half, WIDGET_ICON_WHITE_HALF_ROW, false, true, nullptr},
    };
    for (const auto& [layout, state, highlight, module, picture] : cases) {
        SCOPED_TRACE(std::to_string(state) + (picture ? picture : ""));
        // Set before the line is made and filled, so the line sees the right number of columns
        // throughout.
        displayState.phoneHasTwoColumns = module;
        auto line = makeWidget<CAppLine>(0, layout);
        CQTSurface::getInstance()->AddItem(line.get());
        StatusLineRecord record;
        // The row first takes the state of a held conference. If anything of it survived the
        // second record, the comparison would fail, above all for the rows that must be white.
        record.stateIcon = WIDGET_ICON_ROW_CONFERENCE_HELD;
        line->setLineData(record, LINE_TEXT);  // the row showed another line before
        record.stateIcon = state;
        line->setHighlight(highlight);
        line->setLineData(record, LINE_TEXT);
        line->repaint();
        const CRect& place = line->rect();
        const QImage row = display.paint().copy(place.left, place.top, place.width(), place.height());
        // Has the size and format of the row, because images that differ in either are not equal.
        // The decoded picture below is converted for the same reason.
        QImage expected(row.size(), row.format());
        expected.fill(Qt::white);
        if (picture)
            expected = decodeNamedPicture(std::string("res://5311/") + picture).convertToFormat(row.format());
        EXPECT_EQ(row, expected);
    }
    // Other tests read this shared state and expect a phone with one column.
    displayState.phoneHasTwoColumns = false;
}

// Counts the white pixels of the highlighted row at two levels. If the bar were filled in black,
// the higher level would not add white ones.
TEST(Line, ALevelBarOnABlackRowFillsWithWhite) {
    constexpr int BAR_FIELD = 2;
    DisplayPicture display(MODELTYPE5308);
    auto line = makeWidget<CAppLine>(0, displayLayout(MODELTYPE5308, ScreenStyle::ordinary));
    CQTSurface::getInstance()->AddItem(line.get());
    line->setHighlight(true);
    // Fills and paints the same line again for each level, so nothing but the level differs
    // between the two counts.
    const auto whiteAt = [&](int level) {
        StatusLineRecord record;
        record.fields[BAR_FIELD].value = level;
        line->setLineData(record, LINE_BRIGHTNESS);
        line->repaint();
        const CRect& place = line->rect();
        const QImage row = display.paint().copy(place.left, place.top, place.width(), place.height());
        int count = 0;
        for (int y = 0; y < row.height(); ++y)
            for (int x = 0; x < row.width(); ++x)
                count += row.pixel(x, y) == qRgb(255, 255, 255);
        return count;
    };
    EXPECT_GT(whiteAt(4), whiteAt(1));
}

// Checks for each placement which field gets its room first. Since each field goes to the left end
// of the room that remains, the order of placing can be read from left to right: ENDS_FIRST with
// four fields must show 0, 3, 1, 2.
TEST(Line, FieldsGetTheirRoomInTheOrderOfTheTemplate) {
    // Replaces the template of the line with one that the test can change between two paintings.
    struct Line : CAppLine {
        using CAppLine::CAppLine;
        LineTemplate shownTemplate() const override { return description; }
        LineTemplate description;
    };
    // All fields are 20 pixels wide and aligned left, so their positions show the order in which they were placed.
    const struct {
        Placement placement;
        // Its length is also the number of fields, so the entry {0} tries ENDS_FIRST with a single
        // field, which is both ends at once.
        std::vector<int> order;
    } cases[] = {
        {IN_ORDER, {0, 1, 2, 3}},
        {BACKWARDS, {3, 2, 1, 0}},
        {ENDS_FIRST, {0, 3, 1, 2}},
        {ENDS_FIRST, {0}},
        {LAST_FIRST, {3, 0, 1, 2}},
        {LAST_AT_EDGE, {3, 0, 1, 2}},
        {FIRST_THEN_BACKWARDS, {0, 1, 3, 2}},
        {LAST_TWO_FIRST, {3, 2, 0, 1}},
        {LAST_FIVE_AT_EDGE, {6, 5, 4, 3, 2, 0, 1}},
        {ENDS_FIRST_BACKWARDS, {3, 0, 2, 1}},
        {AROUND_CENTRE, {0, 1, 2, 3, 4, 5, 8, 7, 6}},
        {COLOURED_VALUE, {0, 1}},
        {COLOURED_VALUE_FIRST, {1, 0}},
    };
    DisplayPicture display(MODELTYPE5341);
    auto line = makeWidget<Line>(0, displayLayout(MODELTYPE5341, ScreenStyle::ordinary));
    // Prepares all fields of the template, as many as it can hold; fieldCount decides below how
    // many take part.
    line->description.fields.fill({UI_FIELD_SPACE, 20, AUTOMATIC, ALIGN_LEFT});
    CQTSurface::getInstance()->AddItem(line.get());
    for (const auto& [placement, order] : cases) {
        line->description.placement = placement;
        line->description.fieldCount = static_cast<int>(order.size());
        line->repaint();
        display.paint();
        // Starts left of the row, so a first field at position 0 passes.
        int right = -1;
        for (const int field : order) {
            // The right edge is the last pixel of a field, so the next one must begin strictly
            // after it. This rules out an overlap as well as a wrong order.
            EXPECT_GT(line->fieldRect(field).left, right) << "placement " << placement << ", field " << field;
            right = line->fieldRect(field).right;
        }
    }
}

// The first half shows that the icon normally has a place, otherwise the empty rectangle at the
// end would prove nothing.
TEST(Line, AnIconWithoutRoomDoesNotCoverItsNeighbour) {
    DisplayPicture display(MODELTYPE5341);
    CAppLine line(0, displayLayout(MODELTYPE5341, ScreenStyle::ordinary));
    CQTSurface::getInstance()->AddItem(&line);
    StatusLineRecord record;
    record.fields[0].value = ICON_CALL_ACTIVE;
    line.setLineData(record, LINE_APPEARANCE);
    display.paint();
    EXPECT_FALSE(line.fieldRect(0).isEmpty());
    // These limits leave too little room for the icon, which must then be dropped rather than
    // drawn over what stands beside it.
    line.setFieldLimits(line.width() - 10, 0);
    line.repaint();
    display.paint();
    EXPECT_TRUE(line.fieldRect(0).isEmpty());
}

// Name and number are both too long to stand side by side on this display. The name in field 1
// must still keep some room.
TEST(Line, ALoggedCallShowsItsNameBesideANumberWithoutRoom) {
    DisplayPicture display(MODELTYPE5308);
    CAppLine line(0, displayLayout(MODELTYPE5308, ScreenStyle::ordinary));
    CQTSurface::getInstance()->AddItem(&line);
    StatusLineRecord record;
    record.fields[1].setText(u"Wilhelmina Brandt");
    record.fields[2].setText(u"0049 30 5550 1234");
    line.setLineData(record, LINE_LOGGED_CALL);
    line.repaint();
    display.paint();
    EXPECT_FALSE(line.fieldRect(1).isEmpty());
}

// Here the record brings the description of its fields along, and the template id handed over with
// it does not decide the places.
TEST(Line, SmallOfficeRecordsDescribeTheirFields) {
    DisplayPicture display(MODELTYPE5341);
    CLine_ZPX line(0, displayLayout(MODELTYPE5341, ScreenStyle::smallOffice));
    CQTSurface::getInstance()->AddItem(&line);
    StatusLineRecord record;
    record.zpxFieldCount = 3;
    record.zpxOrder = LAST_FIRST;
    record.zpxFields[0] = {UI_FIELD_TEXT, 100, AUTOMATIC, ALIGN_LEFT};
    record.zpxFields[1] = {UI_FIELD_TEXT, 100, AUTOMATIC, ALIGN_LEFT};
    record.zpxFields[2] = {UI_FIELD_TEXT, 60, AUTOMATIC, ALIGN_RIGHT};
    for (int i = 0; i < 3; ++i)
        record.fields[i].setText(u"text");
    line.setLineData(record, LINE_TEXT);
    line.repaint();
    display.paint();
    // With LAST_FIRST, field 2 takes its 60 pixels at the right first, from width - 65 to width -
    // 6, which leaves a margin of 5. Field 0 then starts at the left margin of 5, and field 1
    // follows its 100 pixels at 105.
    EXPECT_EQ(line.fieldRect(0).left, 5);
    EXPECT_EQ(line.fieldRect(1).left, 105);
    EXPECT_EQ(line.fieldRect(2), CRect(line.width() - 65, 0, line.width() - 6, line.height() - 1));

    // Far more fields than a record has room for. There is no expectation after it: the test
    // passes if the line takes the record and paints without a crash.
    record.zpxFieldCount = 1000;  // a count received from the network
    line.setLineData(record, LINE_TEXT);
    display.paint();
}

// A record holds fewer characters than the edit line. When a record brings the cut form of the
// text that is being edited, the line must keep its own longer text.
TEST(EditLine, HoldsTextsThatAreLongerThanARecord) {
    DisplayPicture display(MODELTYPE5341);
    CEditLine line(displayLayout(MODELTYPE5341, ScreenStyle::ordinary));
    const std::u16string text(120, u'x');
    EXPECT_EQ(line.setEditText(text.c_str(), false), 1);
    EXPECT_EQ(line.getEditText(), text);

    StatusLineRecord record;
    record.fields[1].setText(text.c_str());
    line.setLineData(record, line.getLineType());
    EXPECT_EQ(line.getEditText(), text);
    // "xx" is also the beginning of the long text, so it is not enough for the line to compare
    // beginnings: a text that was short from the start has to replace the old one.
    record.fields[1].setText(u"xx");
    line.setLineData(record, line.getLineType());
    EXPECT_EQ(std::u16string(line.getEditText()), u"xx");
}

// With a template that has nothing to edit, the setters refuse with 0 or -1 and there is no text
// at all. After the change to an editable type the same line accepts them.
TEST(EditLine, OnlyEditsWhereItsTemplateAllows) {
    DisplayPicture display(MODELTYPE5341);
    CEditLine line(displayLayout(MODELTYPE5341, ScreenStyle::ordinary));
    line.setLineMode(LINE_LABEL_VALUE);
    EXPECT_EQ(line.setEditText(u"x", false), 0);
    // The result is compared as a pointer here, since a string cannot be made from nullptr.
    EXPECT_EQ(line.getEditText(), nullptr);
    EXPECT_EQ(shown(line, 1), u"");

    EXPECT_EQ(line.setPasswordMode(true), -1);
    EXPECT_EQ(line.setEditLength(9), -1);
    line.setLineType(0, CAppLine::PAGE_ROW);
    EXPECT_EQ(line.setEditLength(9), 1);
    EXPECT_EQ(line.setEditText(u"0123456789", false), 1);
    // The text has ten characters and the length is 9, so the last one is cut off and the call
    // still succeeds.
    EXPECT_EQ(std::u16string(line.getEditText()), u"012345678");
    line.setCursor(CWidget::NO_CURSOR, 0, true);  // for the next text, the length of the template applies again
    EXPECT_EQ(line.getEditLength(), 128);
}

// Field 0 shows an icon and field 2 a bar. The same line goes through all cases, so they also show
// that a value removes the one before: after icon 289, the refused 290 leaves both fields at -1,
// and a plain -1 is accepted and clears the bar.
TEST(AuxLine, ShowsAnIconOrALampBar) {
    DisplayPicture display(MODELTYPE5341);
    CAuxLine line(0, displayLayout(MODELTYPE5341, ScreenStyle::ordinary));
    const struct {
        int value, side, answer, icon, bar;
    } cases[] = {{289, 2, 1, 289, -1}, {290, 2, -1, -1, -1}, {167, 3, 1, -1, 167}, {-1, 3, 1, -1, -1}};
    for (const auto& [value, side, answer, icon, bar] : cases) {
        EXPECT_EQ(line.setValue(value, side), answer) << value;
        EXPECT_EQ(line.fieldValue(0), icon) << value;
        EXPECT_EQ(line.fieldValue(2), bar) << value;
    }
}

}  // namespace
