#include "core/process/reboot.h"

#include <openssl/evp.h>

#include <cstdio>

#include "core/eventLog.h"
#include "core/messages.h"
#include "core/taskNumbers.h"
#include "platform/host.h"
#include "platform/restart.h"
#include "platform/taskLib.h"

namespace {

void tellTunnelTask() {
    const int queue = getTaskMsgQId(TASK_PTUNNEL);
    if (queue == 0)
        return;
    TaskMsgHeader message;
    msgInitHeader(&message, mtCONTROL, stREBOOT);
    if (msgQSend(queue, &message, sizeof message, NO_WAIT, MSG_PRI_NORMAL) != 0)
        logMsgQSendFailure(message, queue);
}

}  // namespace

void ReBootIPT(const char* reason) {
    const int second = sysClkRateGet();
    logToSyslog(reason);
    tellTunnelTask();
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
    host().run({"logrotate", "-f", "/etc/logrotate.conf"});
    taskDelay(3 * second);
    IPTdot1xSuppStop();
    logTimerEnabled = false;
    restartMachine();
    std::printf("ReBootIPT: every way to restart has failed\n");
}

void rebootInTask(const std::string& reason) {
    logEventf(3, 0, "Restart: %s", reason.c_str());
    const auto restart = [reason] {
        ReBootIPT(reason.c_str());
        return 0;
    };
    if (taskSpawn("tReboot", 100, 0, 0, restart) == -1)
        restart();
}
