/*
 * Checks the local panel by comparing pictures of its lines before and after a change. The fixture
 * builds the panel, puts it on the surface and starts it, and the tests then set labels, progress
 * blocks and edit modes. The movement of the blocks is checked separately by counting steps.
 */
#include "manager/graphics/panel/localPanel.h"

#include <gtest/gtest.h>

#include "manager/graphics/panel/progressBlocks.h"
#include "tests/manager/graphics/temporarySettings.h"
#include "tests/support/displayPicture.h"

namespace {

class LocalPanel : public testing::Test {
protected:
    // The members below are ready before this body runs. The panel is built before it is put on
    // the surface and started.
    LocalPanel() {
        panel->build();
        CQTSurface::getInstance()->AddItem(panel.get());
        panel->start();
    }
    // Paints first, so the picture includes the latest change, and returns a copy that later
    // paintings leave alone.
    QImage line(int index) {
        const CRect& place = panel->layout().localLine[index];
        return display.paint().copy(place.left, place.top, place.width(), place.height());
    }

    TemporarySettings settings;
    DisplayPicture display{MODELTYPE5311};
    // Declared last, so it is destroyed before the display and the settings.
    WidgetPointer<CLocalPanel> panel =
        makeWidget<CLocalPanel>(0, 0, displayLayout(MODELTYPE5311, ScreenStyle::ordinary));
};

// The answer is 0 for a line or text that cannot be used, -1 while the blocks occupy the lines and
// 1 for success. The last comparison shows that the blocks leave nothing behind.
TEST_F(LocalPanel, TakesLabelsForItsFirstTwoLinesWhileNoBlocksShow) {
    EXPECT_EQ(panel->setLineLabel(2, u"third", true), 0);
    EXPECT_EQ(panel->setLineLabel(-1, u"none", true), 0);
    EXPECT_EQ(panel->setLineLabel(0, nullptr, true), 0);
    EXPECT_EQ(panel->setLineLabelField(8, 0, u"none", true), 0);

    const QImage empty = line(0);
    panel->setProgressMode(true);
    EXPECT_NE(line(0), empty);
    EXPECT_EQ(panel->setLineLabel(0, u"", true), -1);
    panel->setProgressMode(false);
    EXPECT_EQ(panel->setLineLabel(0, u"", true), 1);
    EXPECT_EQ(line(0), empty);
}

TEST_F(LocalPanel, ALabelComesBackWhenItsLineIsNoLongerEdited) {
    panel->setLineLabel(0, u"Extension", true);
    panel->setLineLabel(1, u"Password", true);
    const QImage first = line(0), second = line(1);
    panel->setEditMode(CPanel::EDIT_DIGITS, 0);
    EXPECT_NE(line(0), first);
    panel->setEditMode(CPanel::EDIT_DIGITS, 1);
    EXPECT_EQ(line(0), first);
    EXPECT_NE(line(1), second);
    panel->setEditMode(CPanel::EDIT_OFF);
    EXPECT_EQ(line(1), second);
}

// The row has 20 places. It starts with one block, 19 steps add the others, then the first one
// moves right: after 20 steps blocks 1 to 19 remain. After 39 the first is 20 and the last 19,
// which counts as none, and step 40 begins again.
TEST(ProgressBlocks, GrowFromTheLeftAndGoFromTheLeft) {
    const struct {
        int steps, first, count;
    } stations[] = {{0, 0, 1}, {19, 0, 20}, {20, 1, 19}, {38, 19, 1}, {39, 20, 0}, {40, 0, 1}};
    for (const auto& [steps, first, count] : stations) {
        ProgressBlocks blocks;
        for (int i = 0; i < steps; ++i)
            blocks.step();
        EXPECT_EQ(blocks.first(), first) << steps;
        EXPECT_EQ(blocks.last() - blocks.first() + 1, count) << steps;
    }
}

}  // namespace
