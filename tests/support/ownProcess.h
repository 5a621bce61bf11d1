// For tests of something that happens only once per process:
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

// Runs the current test a second time, alone in a new process, and returns true after adopting the result. The test
// must then return. In the second run it returns false. `command` is an optional prefix for the new process, such as
// {"unshare", "--net"}.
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
