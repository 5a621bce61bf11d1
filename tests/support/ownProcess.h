// For a test of what happens only once in a process:
//
//     if (ranInOwnProcess())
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

// Runs the present test once more and alone, through the given command if any, and takes over its result; in there it
// answers false.
inline bool ranInOwnProcess(std::vector<std::string> command = {}) {
    if (isInOwnProcess())
        return false;
    const testing::TestInfo& test = *testing::UnitTest::GetInstance()->current_test_info();
    command.insert(command.end(),
                   {"env", "PHONE_TEST_IN_OWN_PROCESS=1", std::filesystem::read_symlink("/proc/self/exe"),
                    std::string("--gtest_filter=") + test.test_suite_name() + "." + test.name()});
    EXPECT_EQ(runProgram(command), 0);
    return true;
}
