#include "core/debug/crashFile.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "core/process/fileStore.h"
#include "platform/tasks/taskLib.h"
#include "tests/support/ownProcess.h"
#include "tests/support/temporaryRoot.h"

using namespace testing;

namespace {

volatile bool shouldContinue = true;

int fillStack() {
    volatile char room[1000] = {1};
    return (shouldContinue ? fillStack() : 0) + room[0];
}

TEST(CrashFile, TellsOfATaskThatHasFilledItsStack) {
    // Otherwise the crash handler could run on the sanitizer's alternate stack, too.
    if (rerunInOwnProcess({"env", "ASAN_OPTIONS=use_sigaltstack=0"}))
        return;
    const TemporaryRoot root;
    std::filesystem::create_directories(root.file("/VelorDir/nvdata").c_str());
    const pid_t phone = fork();
    if (phone == 0) {
        installCrashHandler();
        taskJoin(taskSpawn("deep", 100, 0, 0, fillStack), Deadline::never());
        _exit(0);
    }
    int status = 0;
    waitpid(phone, &status, 0);
    EXPECT_TRUE(WIFSIGNALED(status));
    EXPECT_THAT(readWholeFile("/VelorDir/nvdata/crash.txt"),
                Optional(AllOf(StartsWith("signal 11 "), HasSubstr(" in deep, "))));
}

}  // namespace
