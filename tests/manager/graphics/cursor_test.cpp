#include "manager/graphics/widget/cursorTask.h"

#include <gtest/gtest.h>

#include "manager/graphics/widget/widget.h"
#include "platform/taskLib.h"
#include "tests/support/displayPicture.h"

namespace {

struct Field : CWidget {
    Field() : CWidget({0, 0, 99, 29}) {}
    void draw() override {}
};

TEST(Cursor, CommitsAMultiTapCharacterOnceNoTapFollows) {
    DisplayPicture display(MODELTYPE5341);
    CursorTask& cursor = *CursorTask::getInstance();
    const int committed = semBCreate(0, 0);
    cursor.setCommit([=] { semGive(committed); });
    const int second = sysClkRateGet();

    auto field = makeWidget<Field>();
    field->setEditCursor(CWidget::BLOCK_CURSOR, 0, 0, false, false);
    EXPECT_EQ(semTake(committed, second / 2), -1);
    field->setEditCursor(CWidget::BLOCK_CURSOR, 0, 0, false, false);  // another tap
    EXPECT_EQ(semTake(committed, second * 7 / 10), -1);
    EXPECT_EQ(semTake(committed, second), 0);
    EXPECT_FALSE(CWidget::cancelPendingCommit());

    field->setEditCursor(CWidget::BLOCK_CURSOR, 0, 0, false, false);
    EXPECT_TRUE(CWidget::cancelPendingCommit());
    field.reset();  // a deleted widget gives the cursor back
    EXPECT_EQ(semTake(committed, second * 3 / 2), -1);
    cursor.setCommit(nullptr);
    cursor.stop();
    semDelete(committed);
}

// The address sanitizer sees it when a deleted widget is made to blink.
TEST(Cursor, IsGivenBackByAWidgetThatOnlyHidIt) {
    DisplayPicture display(MODELTYPE5341);
    auto field = makeWidget<Field>();
    field->setEditCursor(CWidget::LINE_CURSOR, 0, 0, false, false);
    field->setEditCursor(CWidget::NO_CURSOR, 0, 0, false, true);
    field.reset();
    const bool shown = CursorTask::getInstance()->cursorShown();
    taskDelay(sysClkRateGet() * 7 / 10);
    EXPECT_EQ(CursorTask::getInstance()->cursorShown(), shown);
    CursorTask::getInstance()->stop();
}

}  // namespace
