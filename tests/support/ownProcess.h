// For a test of what happens only once in a process:
//
//     if (rerunInOwnProcess())
//         return;
#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <string>
#include <vector>

#include "platform/programs/program.h"

inline bool isInOwnProcess() {
    return std::getenv("PHONE_TEST_IN_OWN_PROCESS");
}

// Runs the present test a second time, alone in a new process, and takes over the result. True in the first run, which
// then has nothing left to do; false in the second run, which must do the test. `command`, such as
// {"unshare", "--net"}, starts the new process; usually none is needed.
inline bool rerunInOwnProcess(std::vector<std::string> command = {}) {
    if (isInOwnProcess())
        return false;
    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    command.insert(command.end(),
                   {"env", "PHONE_TEST_IN_OWN_PROCESS=1", std::filesystem::read_symlink("/proc/self/exe"),
                    std::string("--gtest_filter=") + test.test_suite_name() + "." + test.name()});
    EXPECT_EQ(runProgram(command), 0);
    return true;
}
