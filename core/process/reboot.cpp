#include "core/process/reboot.h"

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "core/messages/to/configuration.h"
#include "core/process/isFipsMode.h"
#include "platform/console/console.h"
#include "platform/host/host.h"
#include "platform/host/restart.h"
#include "platform/tasks/taskLib.h"

namespace {

void save() {
    constexpr auto TIME_TO_LOG = 250ms;
    saveCallLog();
    if (saveSettings())
        return;
    logFailure("The settings could not be saved before the restart");
    taskDelay(TIME_TO_LOG);
}

}  // namespace

void ReBootIPT(const char* reason) {
    logFailure("Restart: %s", reason ? reason : "no reason is given");  // the black box keeps this across the restart
    logToSyslog(reason);
    isRestarting = true;
    sendToTask(TASK_PTUNNEL, RESTART_PHONE);
    taskDelay(500ms);
    showRestartScreen();
    releaseAudioResources();
    taskDelay(250ms);
    save();  // now, in case one of the later steps hangs
    taskDelay(2s);
    printLine("ReBootIPT:  REBOOTING !!!");
    if (!isFipsMode())
        VPNNotifyReboot();
    releaseAddresses();
    taskDelay(2s);
    host().start({"logrotate", "-f", "/etc/logrotate.conf"});  // does not block
    taskDelay(3s);
    IPTdot1xSuppStop();
    logTimerEnabled = false;
    save();
    restartMachine();
}

void rebootInTask(const std::string& reason) {
    constexpr int PRIORITY = 100;
    const auto restart = [reason] {
        ReBootIPT(reason.c_str());
        return 0;
    };
    if (taskSpawn("tReboot", PRIORITY, 0, 0, restart) == -1)
        restart();
}

void rebootBetweenCalls(const std::string& reason) {
    constexpr int PRIORITY = 200;
    constexpr auto POLL_INTERVAL = 1s;
    static std::atomic<bool> requested{false};
    if (requested.exchange(true))
        return;
    const auto awaitEndOfCall = [reason] {
        while (isCallUp() || isCallRinging())
            if (taskDelay(POLL_INTERVAL) != 0)
                return -1;
        rebootInTask(reason);
        return 0;
    };
    if (taskSpawn("tRebootWait", PRIORITY, 0, 0, awaitEndOfCall) == -1)
        rebootInTask(reason);
}

void selfDestructReboot() {
    ReBootIPT("Reboot from SelfDestruct");
}
