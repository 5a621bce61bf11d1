/*
 * Checks that several applications can use their screens at the same time. One test has two tasks
 * update different lines of one panel and verifies that neither gets the other's record. The other
 * runs four applications with two screens each, together with the GUI task and the top line task.
 * Both begin with factory settings and end the screens while these settings still exist.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <cstdlib>
#include <string>

#include "core/keys/keyCodes.h"
#include "core/messages/taskMessage.h"
#include "core/messages/to/everyTask.h"
#include "core/messages/to/topLine.h"
#include "core/product/modelType.h"
#include "manager/graphics/screen/guiTask.h"
#include "manager/graphics/screen/topLineTask.h"
#include "manager/graphics/surface/displayWindow.h"
#include "platform/tasks/taskLib.h"
#include "tests/manager/graphics/contactScreen.h"
#include "tests/manager/graphics/screenTest.h"
#include "tests/manager/graphics/temporarySettings.h"

namespace {

// The queue of the top line must be registered before the first call.
void send(const TaskMessage& message) {
    message.send(getTaskMsgQId(TASK_TOPLINE));
}

// Only the screen's own task may read its lines. ThreadSanitizer would report any other task.
class OwnScreen : public ContactScreen {
public:
    OwnScreen(int panelId, int screenId) : ContactScreen(contactsInManyScripts(), panelId, screenId) {}

    std::optional<StatusLineRecord> cbLineUpdate(int view, int panelId, int line) override {
        // The GUI task paints lines but must not ask for them itself. Asking while the display
        // lock is held is ruled out too, since the application could then block the painting.
        EXPECT_EQ(taskIdSelf(), m_task);
        EXPECT_FALSE(DisplayLock::heldByCaller());
        return ContactScreen::cbLineUpdate(view, panelId, line);
    }

private:
    // Remembers the task that constructs the screen, so a screen has to be created by the task
    // that will use it.
    const int m_task = taskIdSelf();
};

// An application that calls every function of its screens, while other applications do the same.
int useScreens(int screenId, const std::atomic<bool>& running) {
    constexpr int MIN_ROUNDS = 33;  // so that each step is also executed on a slow machine
    CViewManager& manager = *CViewManager::getInstance();
    OwnScreen list(0, screenId), other(1, screenId);
    for (int i = 0; running || i < MIN_ROUNDS; ++i) {
        // The screens alternate every four rounds: rounds 0 to 3 use the list, 4 to 7 the other
        // one.
        ContactScreen& screen = i % 8 < 4 ? list : other;
        CScrollPanel& panel = screen.panel;
        manager.setCurrentScrollPanel(screenId, 0, panel.getPanelId());
        manager.showScreen(screenId);
        // The length runs from 0 to 39, so names can be empty or too long for a line.
        screen.contacts[i % 4].name = std::u16string(i % 40, u'a' + i % 26);
        panel.invalidateLineAndRepaint(i % 4);
        panel.scroll(i % 2, 1, true);
        panel.setTitle(screen.contacts[i % 12].name.c_str(), true);
        panel.setPrompt(i % 5 ? u"Select a contact" : nullptr, ALIGN_LEFT, true);
        // The lines are all deleted and added again before painting resumes, so the emptied list
        // need not be shown in between.
        panel.suspendPaint();
        panel.deleteAllLines(true);
        panel.appendLines(12, true);
        panel.pageDown(true);
        panel.resumePaint(true);
        if (i % 3 == 0) {
            panel.setEditMode(CPanel::EDIT_LOWER, 1, CAppLine::LIST_ROW, CSoftkeyPanel::EDIT_SET_SAVE);
            panel.setEditText(u"text", false);
            panel.handleEditKey(KEY_NUM_0 + i % 10);
            panel.setEditMode(CPanel::EDIT_OFF);
        }
        if (i % 7 == 0)
            panel.setMessageText(u"You have a USB login and must remove your USB device to log out.");
        // Shown in round 0, hidden in round 16 and shown again in round 32, which is the last of
        // the 33 guaranteed rounds.
        if (i % 16 == 0)
            manager.showScreenSaver(i % 32 == 0);
        send({TOP_LINE_DISPLAY, {screen.contacts[i % 12].name}});
        taskDelay(i % 10 == 0 ? 10ms : 0ms);
    }
    // Without any question the checks in cbLineUpdate would have proved nothing.
    EXPECT_GT(list.questions + other.questions, 0);
    return 0;
}

TEST(Screens, GiveEachLineItsOwnRecordWhenTwoTasksAsk) {
    struct Numbers : CInterfaceScrollPanel {
        std::optional<StatusLineRecord> cbLineUpdate(int, int, int line) override {
            // The record carries its line number, so a record that reaches the wrong task is
            // recognised by its flags.
            return StatusLineRecord{.hasAppFlags = true, .appFlags = static_cast<uint16_t>(line)};
        }
    } numbers;
    const TemporarySettings settings;
    eModelType = MODELTYPE5311;
    CViewManager& manager = *CViewManager::getInstance();
    CScrollPanel& panel = *manager.getPanel(TASK_PHONE, 0, 0);
    panel.setScrollInterface(&numbers);
    panel.appendLines(2, false);
    manager.setCurrentScrollPanel(TASK_PHONE, 0, 0);
    manager.showScreen(TASK_PHONE);
    const auto updateOften = [&](int line) {
        // The line is captured by value because this call returns while the task is still running.
        return taskSpawn("tScreen", 150, 0, 0, [&, line] {
            for (int i = 0; i < 500; ++i) {
                panel.invalidateLineAndRepaint(line);
                EXPECT_EQ(panel.getAppFlags(line), line);
            }
            return 0;
        });
    };
    // The list is complete before the loop begins, so both tasks are started before the first one
    // is awaited.
    for (const int task : {updateOften(0), updateOften(1)})
        EXPECT_EQ(taskJoin(task, WAIT_FOREVER), 0);
    // The panel still refers to the local numbers, so the screens end before these are destroyed.
    endScreens();
}

// DISPLAY_TEST_SECONDS sets the duration, 2 seconds by default.
TEST(Screens, AreUsedByFourTasksWhileTheGuiPaints) {
    const TemporarySettings settings;
    setenv("QT_QPA_PLATFORM", "offscreen", 1);
    const char* seconds = std::getenv("DISPLAY_TEST_SECONDS");
    eModelType = MODELTYPE5311;
    setTaskMsgQId(TASK_TOPLINE, msgQCreate(70));
    const int ready = semBCreate(0, 0);
    const int gui = taskSpawn("tQTGui", 240, 0, 0, [&] {
        static char name[] = "display", *arguments[] = {name, nullptr};
        return tQTGuiMain(1, arguments, ready);
    });
    ASSERT_EQ(semTake(ready, 30s), 0);
    const int topLine = taskSpawn("tTopLine", 201, 0, 0, topLineTask);
    // The message can wait in the queue until the task gets round to it.
    send({SYSTEM_INIT, {}});

    std::atomic<bool> running{true};
    int tasks[4];
    for (int i = 0; i < 4; ++i)
        tasks[i] =
            taskSpawn("tScreen" + std::to_string(i), 150, 0, 0, [&, i] { return useScreens(TASK_PHONE + i, running); });
    taskDelay((seconds ? std::atoi(seconds) : 2) * 1s);
    running = false;
    for (int task : tasks)
        EXPECT_EQ(taskJoin(task, WAIT_FOREVER), 0);

    // The order matters: the applications have ended, then the top line task stops, then the
    // screens go, and the window closes last because all of them draw on it.
    send(SHUTDOWN);
    EXPECT_EQ(taskJoin(topLine, 10s), 0);
    endScreens();
    closeDisplayWindow();
    EXPECT_EQ(taskJoin(gui, 10s), 0);
}

}  // namespace
