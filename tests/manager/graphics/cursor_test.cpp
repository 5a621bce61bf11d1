/*
 * Checks the timing of the edit cursor, which runs in a task of its own. A tap sets a block cursor
 * and starts a wait, at whose end the cursor task calls the listener: first to commit, then to
 * notify. Deleting or hiding a widget must end its hold on the cursor.
 */
#include "manager/graphics/widget/cursorTask.h"

#include <gtest/gtest.h>

#include "manager/graphics/widget/widget.h"
#include "platform/tasks/taskLib.h"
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
    auto field = makeWidget<Field>();
    int taps = 0, tapsCommitted = 0;  // protected by the display lock
    Deadline::Clock::time_point lastTap;
    const auto tap = [&] {
        DisplayLock lock;
        ++taps;
        lastTap = Deadline::Clock::now();
        field->setEditCursor(CWidget::BLOCK_CURSOR, 0, 0, false, false);
    };
    const auto commit = [&](const CWidget* owner) {
        EXPECT_EQ(owner, field.get());
        EXPECT_GE(Deadline::Clock::now() - lastTap, 700ms);
        tapsCommitted = taps;
    };
    const auto notify = [&] {
        EXPECT_FALSE(DisplayLock::heldByCaller());
        // Wakes the test only when the commit has included both taps.
        if (tapsCommitted == 2)
            semGive(committed);
    };
    cursor.setListener({commit, notify});

    tap();
    // Shorter than the 700 ms of the wait, so the second tap has to start it afresh.
    taskDelay(500ms);
    tap();
    EXPECT_EQ(semTake(committed, 30s), 0);
    EXPECT_FALSE(CWidget::cancelPendingCommit());

    {
        // Held across both calls, so that the cursor task cannot commit between the tap and its
        // cancellation.
        DisplayLock lock;
        tap();
        EXPECT_TRUE(CWidget::cancelPendingCommit());
    }
    field.reset();  // a deleted widget releases the cursor
    // More than twice the wait: a commit that survived would by now have raised tapsCommitted to
    // 3.
    taskDelay(1500ms);
    // The listener refers to local variables, so it is removed before they go.
    cursor.setListener({});
    EXPECT_EQ(tapsCommitted, 2);
    cursor.stop();
    semDelete(committed);
}

// The address sanitizer reports it if a deleted widget blinks.
TEST(Cursor, IsGivenBackByAWidgetThatOnlyHidIt) {
    DisplayPicture display(MODELTYPE5341);
    auto field = makeWidget<Field>();
    field->setEditCursor(CWidget::LINE_CURSOR, 0, 0, false, false);
    field->setEditCursor(CWidget::NO_CURSOR, 0, 0, false, true);
    field.reset();
    const bool shown = CursorTask::getInstance()->isInVisiblePhase();
    // Long enough for a cursor that still blinks to change its phase.
    taskDelay(700ms);
    EXPECT_EQ(CursorTask::getInstance()->isInVisiblePhase(), shown);
    CursorTask::getInstance()->stop();
}

}  // namespace
