#include "core/process/reboot.h"

#include <gtest/gtest.h>
#include <syslog.h>

#include "core/messages/sendToTask.h"
#include "platform/files/phonePath.h"
#include "platform/host/restart.h"
#include "tests/support/temporaryRoot.h"

namespace {

template <char step>
void note() {
    std::fputc(step, stderr);
}

TEST(Reboot, TellsAndSavesBeforeItRestarts) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");  // the phone has other threads
    TemporaryRoot root;
    setPhoneRoot(root.path());
    const auto restart = [] {
        openlog("phone", LOG_PERROR, LOG_USER);
        dup2(STDERR_FILENO, STDOUT_FILENO);
        std::setvbuf(stdout, nullptr, _IONBF, 0);
        setTaskMsgQId(TASK_PTUNNEL, msgQCreate(1));
        showRestartScreen.bind([] {
            const TaskMsgHeader told = TaskMessage::receive(getTaskMsgQId(TASK_PTUNNEL), NO_WAIT).value().header();
            std::fprintf(stderr, "tunnel told %d/%d 1", told.nType, told.nSubType);
        });
        releaseAudioResources.bind(note<'2'>);
        saveSettings.bind([] { return note<'3'>(), true; });
        VPNNotifyReboot.bind(note<'4'>);
        releaseAddresses.bind(note<'5'>);
        IPTdot1xSuppStop.bind(note<'6'>);
        ReBootIPT("it's 100%s a test");
    };
    EXPECT_EXIT(restart(), testing::ExitedWithCode(RESTART_STATUS),
                "Restart: it's 100%s a test\n"
                "phone: it's 100%s a test\n"
                "tunnel told 6/1 123ReBootIPT:  REBOOTING !!!\n"
                "45Not on this machine: logrotate -f /etc/logrotate.conf\n"
                "63Sending message 177 to watchdog daemon... \n"
                "Error 2 sending message to watchdog daemon\n");
}

}  // namespace
