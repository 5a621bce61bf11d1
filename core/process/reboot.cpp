#include "core/process/reboot.h"

#include <openssl/evp.h>

#include <cstdio>

#include "core/log/eventLog.h"
#include "core/messages/sendToTask.h"
#include "platform/host/host.h"
#include "platform/host/restart.h"
#include "platform/tasks/taskLib.h"
#include "core/messages/to/configuration.h"

void ReBootIPT(const char* reason) {
    const int second = sysClkRateGet();
    std::printf("The phone restarts: %s\n", reason ? reason : "no reason is given");
    logToSyslog(reason);
    sendToTask(TASK_PTUNNEL, RESTART_PHONE);
    taskDelay(second / 2);
    showRestartScreen();
    releaseAudioResources();
    taskDelay(second / 4);
    saveSettings();
    taskDelay(2 * second);
    std::printf("ReBootIPT:  REBOOTING !!!\n");
    if (!EVP_default_properties_is_fips_enabled(nullptr))
        VPNNotifyReboot();
    releaseAddresses();
    taskDelay(2 * second);
    host().start({"logrotate", "-f", "/etc/logrotate.conf"});  // the restart does not wait for it
    taskDelay(3 * second);
    IPTdot1xSuppStop();
    logTimerEnabled = false;
    restartMachine();
}

void rebootInTask(const std::string& reason) {
    constexpr int PRIORITY = 100;
    logFailure("Restart: %s", reason.c_str());
    const auto restart = [reason] {
        ReBootIPT(reason.c_str());
        return 0;
    };
    if (taskSpawn("tReboot", PRIORITY, 0, 0, restart) == -1)
        restart();
}

void selfDestructReboot() {
    ReBootIPT("Reboot from SelfDestruct");
}
