#include "main/displayStart.h"

#include <unistd.h>

#include <QGuiApplication>
#include <csignal>
#include <cstdio>
#include <cstdlib>

#include "core/eventLog.h"
#include "manager/graphics/screen/guiTask.h"
#include "platform/host.h"
#include "platform/taskLib.h"

namespace {

bool isSet(const char* variable) {
    const char* value = std::getenv(variable);
    return value && *value;
}

// A display that is named but cannot be reached is none.
void chooseDisplay() {
    if (hostIsBoard() || isSet("QT_QPA_PLATFORM"))
        return;
    const char* choice = "offscreen";
    if (isSet("DISPLAY"))
        choice = "xcb;offscreen";
    else if (isSet("WAYLAND_DISPLAY"))
        choice = "wayland;offscreen";
    ::setenv("QT_QPA_PLATFORM", choice, 0);
}

}  // namespace

void startDisplay(int argumentCount, char** arguments) {
    constexpr int PRIORITY = 4;
    chooseDisplay();
    const int ready = semBCreate(0, 0);
    const int task = taskSpawn("tQTGui", PRIORITY, 0, 0, [=] {
        const int result = tQTGuiMain(argumentCount, arguments, ready);
        ::kill(::getpid(), SIGTERM);  // whoever closes the window wants the phone to end
        return result;
    });
    setQtGuiTaskId(task);
    if (task == -1 || semTake(ready, 10 * sysClkRateGet()) != 0)
        logEvent("The display does not start", 3, task);
    else if (QGuiApplication::platformName() == "offscreen")
        std::printf("There is no display here. To see the screen of the phone: ./bench screen FILE.png\n");
}
