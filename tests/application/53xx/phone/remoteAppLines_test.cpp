/*
 * Checks how rows of a remote application become lines of the display: their running time, the
 * caption template, the sign for the state of a call and the division of a row's width between two
 * fields. A test builds a Line by hand and gives it to countSecond, captionOf or listLineOf. The
 * last two depend on the phone model, so a DisplayPicture of that model has to exist while they
 * run.
 */
#include "application/53xx/phone/remoteApp/remoteAppLines.h"

#include <gtest/gtest.h>

#include "manager/graphics/display/alignment.h"
#include "manager/graphics/display/iconIds.h"
#include "manager/graphics/widget/widgetIcons.h"
#include "tests/support/displayPicture.h"

namespace {

using Line = RemoteAppData::Line;

TEST(RemoteAppLines, CountTheirTime) {
    // An empty or unreadable time counts as zero and so becomes 0:00:01. The count stops at
    // 9:59:59.
    const std::pair<std::u16string, std::u16string> cases[] = {
        {u"", u"0:00:01"}, {u"0:59:59", u"1:00:00"}, {u"9:59:59", u"9:59:59"}, {u"soon", u"0:00:01"}};
    for (const auto& [before, after] : cases) {
        Line line{.fields = {{.data = u"Ben"}, {.data = before}}, .hasTimer = true};
        countSecond(line);
        EXPECT_EQ(line.fields[1].data, after);
    }
}

// The server identifies a template only by the widths of its fields, which differ between models.
TEST(RemoteAppLines, FindTheTemplateOfACaption) {
    // Widths 88 and 12 stand here twice: the 5341 has a template for them, while the 5308 falls
    // back to LINE_TEXT.
    const struct {
        int model;
        std::vector<int> widths;
        int lineMode;
    } cases[] = {{MODELTYPE5341, {100}, LINE_TEXT},
                 {MODELTYPE5341, {88, 12}, LINE_REMOTE_88},
                 {MODELTYPE5341, {58, 42}, LINE_REMOTE_58},
                 {MODELTYPE5341, {30, 32, 38}, LINE_REMOTE_30_32},
                 {MODELTYPE5341, {30, 40, 30}, LINE_REMOTE_30},
                 {MODELTYPE5308, {92, 8}, LINE_REMOTE_92_SMALL},
                 {MODELTYPE5308, {88, 12}, LINE_TEXT}};
    for (const auto& [model, widths, lineMode] : cases) {
        const DisplayPicture display(model);
        Line line;
        for (const int width : widths)
            line.fields.push_back({.width = width, .data = u"text"});
        EXPECT_EQ(captionOf(line).lineMode, lineMode) << model << ", " << widths.front();
    }
}

TEST(RemoteAppLines, ShowTheStateOfACallByTheRowsPictureOrAnIcon) {
    constexpr char16_t ALERTING = 135;
    const Line line{.fields = {{.width = 10, .data = {ALERTING}}, {.width = 90, .data = u"Ben"}}};
    {
        // This display must be gone before the one of the 5341 is made, hence the inner block.
        const DisplayPicture display(MODELTYPE5311);
        EXPECT_EQ(listLineOf(line, 300).stateIcon, WIDGET_ICON_ROW_ALERTING);
        EXPECT_EQ(listLineOf(line, 300).fields[0].value, ICON_BLANK);
    }
    const DisplayPicture display(MODELTYPE5341);
    EXPECT_EQ(listLineOf(line, 300).fields[0].value, ICON_CALL_ALERTING);
}

TEST(RemoteAppLines, GiveALongTextTheRoomOfTheFieldBeforeIt) {
    const DisplayPicture display(MODELTYPE5341);
    Line line{.fields = {{.width = 90, .data = u"Ben"}, {.width = 10, .align = 1, .data = u"a number of many digits"}}};
    const auto widths = [&] {
        const StatusLineRecord shown = listLineOf(line, 300);
        return std::pair(shown.zpxFields[0].width, shown.zpxFields[1].width);
    };
    // The widths are percentages: of 300, 90 gives 270 and 10 gives 30.
    EXPECT_EQ(widths(), std::pair(270, 30));
    // With priority the second field takes room from the first, but the sum stays 300.
    line.fields[1].priority = true;
    EXPECT_GT(widths().second, 100);
    EXPECT_EQ(widths().first + widths().second, 300);
}

}  // namespace
