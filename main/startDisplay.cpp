#include "main/startDisplay.h"

#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>

#include "manager/graphics/screen/guiTask.h"
#include "platform/host.h"
#include "platform/taskLib.h"

namespace {

// Without a display Qt would end the process.
void drawOffScreenWithoutDisplay() {
    if (hostIsBoard())
        return;
    for (const char* display : {"QT_QPA_PLATFORM", "DISPLAY", "WAYLAND_DISPLAY"})
        if (std::getenv(display))
            return;
    ::setenv("QT_QPA_PLATFORM", "offscreen", 1);
    std::printf("There is no display: the phone draws off-screen. \"./bench screen FILE.png\" saves its screen.\n");
}

}  // namespace

bool startDisplay(int argumentCount, char** arguments) {
    constexpr int PRIORITY = 4;
    drawOffScreenWithoutDisplay();
    const int ready = semBCreate(0, 0);
    const int task = taskSpawn("tQTGui", PRIORITY, 0, 0, [=] {
        const int result = tQTGuiMain(argumentCount, arguments, ready);
        ::kill(::getpid(), SIGTERM);  // whoever closes the window wants the phone to end
        return result;
    });
    if (task == -1) {
        std::printf("Failed to spawn task %s, errno=%d\r\n", "tQTGui", errnoGet());
        return false;
    }
    setQtGuiTaskId(task);
    semTake(ready, WAIT_FOREVER);
    semDelete(ready);
    return true;
}
