// The entry point of the phone's process.

#include <sys/prctl.h>
#include <unistd.h>

#include <clocale>
#include <csignal>
#include <cstdlib>

#include "application/53xx/phone/labels/labelStore.h"
#include "core/debug/crashFile.h"
#include "core/debug/dumper.h"
#include "core/debug/invoker.h"
#include "core/debug/memoryUsage.h"
#include "core/log/moduleLogger.h"
#include "core/process/fastMode.h"
#include "core/process/reboot.h"
#include "core/timers/wdSafe.h"
#include "main/bindDelegates.h"
#include "main/fipsMode.h"
#include "main/platformInit.h"
#include "main/processPriority.h"
#include "main/signals.h"
#include "main/startDisplay.h"
#include "manager/audio/audio/session/audioManager.h"
#include "manager/config/bootTask.h"
#include "manager/graphics/simulator/benchCommands.h"
#include "platform/console/console.h"
#include "platform/delegates/delegate.h"
#include "platform/dsp/simulator/soundCommands.h"
#include "platform/files/phonePath.h"
#include "platform/host/host.h"
#include "platform/tasks/taskLib.h"

namespace {

// Real-time levels of the main thread.
constexpr int STARTING_LEVEL = 95;
constexpr int IDLE_LEVEL = 5;  // below every task

// Makes number formats and the output of other programs independent of the machine's locale. Otherwise Qt would use
// that locale, in which "0.5" may not be a number.
void setDefaultLocale() {
    ::setenv("LC_ALL", "C.UTF-8", 1);
    std::setlocale(LC_ALL, "");
}

void printStartMode(int argumentCount, char** arguments) {
    // The arguments must be parsed before isFast() is asked, because parseArgs() fills the shared
    // instance that the message below reads.
    FastMode& mode = FastMode::getInstance();
    mode.parseArgs(argumentCount, arguments);
    printLine("\n*** Start application in %s mode ***", mode.isFast() ? "fast" : "normal");
}

void printUnboundDelegates() {
    // For the delegates "a" and "b" this becomes " a, b": the first name brings the space after
    // the colon of the message, later ones bring a comma.
    std::string names;
    for (const std::string& name : unboundDelegates())
        names += (names.empty() ? " " : ", ") + name;
    if (!names.empty())
        printLine("Not part of this phone yet:%s", names.c_str());
}

// kernelInit() receives this function from main(). It only starts the boot task; a failed start is
// printed, and the result is 0 either way.
int rootTask() {
    constexpr int BOOT_PRIORITY = 20;
    if (taskSpawn("tBoot", BOOT_PRIORITY, 0, 0, tBoot) == -1)
        printLine("Failed to spawn task %s, errno=%d", "tBoot", errnoGet());
    return 0;
}

// Saves in sequence and ends the process without returning. A failure to save the settings does
// not stop the shutdown, but it turns the exit status from 0 into 1.
[[noreturn]] void endPhone() {
    printLine("The phone ends.");
    saveCallLog();
    saveLabelsOnShutdown();
    const bool saved = saveSettings();
    if (!saved)
        printLine("The settings could not be saved.");
    // _exit() skips the handlers registered with atexit(), so the flushConsole that main()
    // registers would not run on this path. Without this call, buffered messages could be lost.
    flushConsole();
    // Does not destroy any objects, since tasks are still running.
    ::_exit(saved ? 0 : 1);
}

void serve(const SignalRequest& request) {
    // The SIGTERM case needs no break, since endPhone() never returns. All other requests return
    // to the loop of serveSignals().
    switch (request.signal) {
        case SIGTERM:
            endPhone();
        case SIGINT:
            // Ctrl+C in the terminal ends the phone, whereas a SIGINT sent by another process, for
            // example with "kill -INT", writes the dumps and lets the phone go on.
            if (request.isCtrlC)
                endPhone();
            CDumper::dumpAll();
            break;
        case SIGHUP:
            LMM_Reload(request.signal);
            break;
        case SIGUSR2:
            debug_invoke_from_file(request.signal);
            break;
    }
}

[[noreturn]] void serveSignals() {
    constexpr auto REPORT_PERIOD = 60s;
    // On Linux the process id is also the thread id of the main thread, so this changes that
    // thread alone. It ends the high level that main() set for the startup.
    host().scheduleThread(::getpid(), IDLE_LEVEL);
    ::prctl(PR_SET_NAME, "Mainthread");
    // The memory usage is printed only after 60 seconds without a request. Each served request
    // starts a new wait, so it also postpones the next report.
    for (;;) {
        if (const auto request = waitForSignal(REPORT_PERIOD))
            serve(*request);
        else
            printMemUsage();
    }
}

}  // namespace

int main(int argumentCount, char** arguments) {
    setDefaultLocale();
    // Comes before the console, the tasks and the sockets are started, so that a second phone with
    // the same root gives up before it gets that far.
    if (!claimPhoneRoot()) {
        printLine("A phone already runs in %s. Give this one a PHONE_ROOT of its own.", phonePath("/").c_str());
        return 1;
    }
    startConsole();
    // Covers the exits through return, such as the one after a failed startDisplay(). endPhone()
    // flushes by itself.
    std::atexit(flushConsole);
    printStartMode(argumentCount, arguments);
    setProcessPriorities();
    platformInit();
    host().scheduleThread(::getpid(), STARTING_LEVEL);
    wdLockInit();
    // Must precede printUnboundDelegates(), which would otherwise also list delegates that are
    // about to be bound.
    bindDelegates();
    applyFipsMode();
    printUnboundDelegates();

    // Must precede startDisplay(): its task sends SIGTERM to this process when the window closes.
    // With the handler in place, such a signal stays recorded until serveSignals() runs, instead
    // of killing the process before anything is saved.
    installSignalHandlers();
    installCrashHandler();
    if (!startDisplay(argumentCount, arguments))
        return -1;
    // Sound commands are tried first, and requests that they do not answer go to
    // serveSimulatorRequest(). The answer to "audio" is extended with the description of the
    // current stream.
    openSimulatorSocket([](const SimulatorRequest& request) {
        auto answer = serveSoundCommand(request);
        if (answer && request.front() == "audio")
            answer->content += CAudioManager::instance().describeStream();
        return answer ? *answer : serveSimulatorRequest(request);
    });
    kernelInit(rootTask, 0);
    kitSetWaitReportPeriod(60s);
    printLine("\nAFter OS_Main.....................");
    serveSignals();
}
