#include "core/process/reboot.h"

#include <gtest/gtest.h>

#include "platform/phonePath.h"
#include "platform/restart.h"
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
        showRestartScreen.answerWith(note<'1'>);
        releaseAudioResources.answerWith(note<'2'>);
        saveSettings.answerWith([] { return note<'3'>(), true; });
        VPNNotifyReboot.answerWith(note<'4'>);
        releaseAddresses.answerWith(note<'5'>);
        IPTdot1xSuppStop.answerWith(note<'6'>);
        ReBootIPT("it's a test");
    };
    EXPECT_EXIT(restart(), testing::ExitedWithCode(RESTART_STATUS), "123456");
}

}  // namespace
