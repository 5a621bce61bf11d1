/*
 * Runs the display window and, in the callback passed to it, prepares the permanent widgets before
 * reporting that the display is ready.
 */
#include "manager/graphics/screen/guiTask.h"

#include <atomic>

#include "manager/graphics/screen/viewManager.h"
#include "manager/graphics/surface/displayWindow.h"
#include "platform/console/console.h"
#include "platform/tasks/taskLib.h"

namespace {
constexpr int PRIORITY = 240;
std::atomic<int> guiTaskId{0};
}  // namespace

int tQTGuiMain(int argc, char** argv, int readySemaphore) {
    return runDisplayWindow(argc, argv, [&] {
        CViewManager::getInstance()->createPermanentWidgets();
        printLine("\nCalling app.exec.................");
        taskPrioritySet(taskIdSelf(), PRIORITY);
        // Given last, so a task waiting for it finds the widgets created and the priority set.
        if (readySemaphore > 0)
            semGive(readySemaphore);
    });
}

void setQtGuiTaskId(int task) {
    guiTaskId = task;
}

int getQtGuiTaskId() {
    return guiTaskId;
}
