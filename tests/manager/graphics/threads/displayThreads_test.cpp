/*
 * Lets four tasks create, change, measure and delete widgets while the GUI task paints them. The
 * window has to be ready before the tasks begin, and they have to end before it is closed. They
 * share a flag that stops them and a counter that shows how much was done.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <cstdlib>
#include <string>

#include "core/product/modelType.h"
#include "manager/graphics/surface/displayWindow.h"
#include "manager/graphics/widget/widget.h"
#include "platform/tasks/taskLib.h"

namespace {

class TextWidget : public CWidget {
public:
    using CWidget::CWidget;
    // Painting reads the size, text and icon, some of which the other tasks are changing at that
    // moment.
    void draw() override {
        m_surface->FillRect(0, 0, width(), height(), COLOUR_BLACK, COLOUR_WHITE);
        drawFieldText(0, ALIGN_LEFT, false, {2, 0, width() - 3, height() - 1}, COLOUR_BLACK);
        drawFieldIcon(getIcon(), ALIGN_RIGHT, {0, 0, width() - 1, height() - 1}, false);
    }
};

// Continuously creates, changes, measures and deletes widgets.
int changeWidgets(int number, const std::atomic<bool>& running, std::atomic<int>& changes) {
    // Each task has its own band of 60 pixels, so number 2 starts at 120.
    const CRect area = CRect::ofSize(0, number * 60, 300, 60);
    while (running) {
        auto panel = makeWidget<TextWidget>(area);
        // Made after its parent, and therefore deleted before it.
        auto line = makeWidget<TextWidget>(CRect::ofSize(10, 10, 250, 30));
        line->setParentItem(panel.get());
        panel->start();
        line->start();
        CQTSurface::getInstance()->AddItem(panel.get());
        for (int i = 0; i < 50 && running; ++i, ++changes) {
            // The length runs from 0 to 29, so empty texts occur as well. The width expected below
            // is at least one pixel for each character.
            const std::u16string text(i % 30, u'a' + number);
            line->setFieldText(text.c_str(), 0);
            line->setIcon(1 + i % 60);
            line->setFont(FONT_SMALL);
            EXPECT_GE(line->getFieldTextWidth(0), i % 30);
            line->setEditCursor(i % 2 ? CWidget::LINE_CURSOR : CWidget::BLOCK_CURSOR, 0, AUTOMATIC, true, false);
            line->setZValue(i % 3);
            line->repaint();
            taskDelay(i % 10 == 0 ? 10ms : 0ms);
        }
    }
    return 0;
}

TEST(Display, PaintsWhileFourTasksMakeAndChangeWidgets) {
    setenv("QT_QPA_PLATFORM", "offscreen", 1);
    const char* seconds = std::getenv("DISPLAY_TEST_SECONDS");
    eModelType = MODELTYPE5341;
    const int ready = semBCreate(0, 0);
    const int gui = taskSpawn("tQTGui", 240, 0, 0, [&] {
        // Static, because Qt needs the arguments for as long as the application exists.
        static char name[] = "display", *arguments[] = {name, nullptr};
        return runDisplayWindow(1, arguments, [&] { semGive(ready); });
    });
    ASSERT_EQ(semTake(ready, 30s), 0);

    std::atomic<bool> running{true};
    std::atomic<int> changes{0};
    int tasks[4];
    // The number is captured by value, since the loop goes on while the tasks start.
    for (int i = 0; i < 4; ++i)
        tasks[i] =
            taskSpawn("tChange" + std::to_string(i), 200, 0, 0, [&, i] { return changeWidgets(i, running, changes); });
    taskDelay((seconds ? std::atoi(seconds) : 2) * 1s);
    while (changes < 100)  // even on a busy machine
        taskDelay(10ms);
    running = false;
    for (int task : tasks)
        EXPECT_EQ(taskJoin(task, 10s), 0);

    closeDisplayWindow();
    EXPECT_EQ(taskJoin(gui, 10s), 0);
}

}  // namespace
