#include "main/startDisplay.h"

#include <QGuiApplication>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <string>

#include "manager/graphics/screen/guiTask.h"
#include "platform/console/console.h"
#include "platform/files/atomicWrite.h"
#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/programs/program.h"
#include "platform/tasks/taskLib.h"

namespace {

bool isSet(const char* variable) {
    const char* value = std::getenv(variable);
    return value && *value;
}

// Always includes "offscreen" as a fallback, since Qt terminates the process if it has no display.
void chooseDisplay() {
    if (hostIsBoard() || isSet("QT_QPA_PLATFORM"))
        return;
    const char* choice = "offscreen";
    if (isSet("DISPLAY"))
        choice = "xcb;offscreen";
    else if (isSet("WAYLAND_DISPLAY"))
        choice = "wayland;offscreen";
    ::setenv("QT_QPA_PLATFORM", choice, 1);
}

// Without this, Qt would create a runtime folder outside the phone's root.
void chooseSessionFolder() {
    if (isSet("XDG_RUNTIME_DIR"))
        return;
    const MachinePath folder = phonePath("/run/session");
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all, error);
    ::setenv("XDG_RUNTIME_DIR", folder.c_str(), 1);
}

// Otherwise Qt may start a D-Bus daemon, which would continue to run after the phone has exited.
void disableDBus() {
    if (!isSet("DBUS_SESSION_BUS_ADDRESS"))
        ::setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", 1);
}

// Fontconfig stores its cache in the first folder of its configuration, so this puts one in the phone's root first.
void chooseFontCacheFolder() {
    const MachinePath settings = phonePath("/run/fonts/fonts.conf");
    std::error_code error;
    std::filesystem::create_directories(phonePath("/run/fonts"), error);
    constexpr char TEXT[] = R"(<fontconfig>
  <cachedir prefix="xdg">fontconfig</cachedir>
  <include>/etc/fonts/fonts.conf</include>
</fontconfig>
)";
    if (hostIsBoard() || isSet("FONTCONFIG_FILE") || !atomicWrite(settings, TEXT))
        return;
    ::setenv("XDG_CACHE_HOME", phonePath("/var/cache").c_str(), 1);
    ::setenv("FONTCONFIG_FILE", std::filesystem::absolute(settings, error).c_str(), 1);
}

}  // namespace

bool startDisplay(int argumentCount, char** arguments) {
    constexpr int PRIORITY = 4;
    chooseDisplay();
    chooseSessionFolder();
    disableDBus();
    chooseFontCacheFolder();
    const int ready = semBCreate(0, 0);
    const int task = taskSpawn("tQTGui", PRIORITY, 0, 0, [=] {
        const int result = tQTGuiMain(argumentCount, arguments, ready);
        signalOwnProcess(SIGTERM);  // the window has been closed, so the phone must exit
        return result;
    });
    if (task == -1) {
        printLine("Failed to spawn task %s, errno=%d", "tQTGui", errnoGet());
        return false;
    }
    setQtGuiTaskId(task);
    semTake(ready, WAIT_FOREVER);
    semDelete(ready);
    if (QGuiApplication::platformName() == "offscreen")
        printLine("There is no display: the phone draws off-screen. \"./bench screen FILE.png\" saves its screen.");
    return true;
}
