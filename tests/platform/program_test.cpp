#include "platform/programs/program.h"

#include <gtest/gtest.h>

namespace {

TEST(Program, GetsItsArgumentsAsTheyAre) {
    std::string output;
    EXPECT_EQ(runProgram({"printf", "%s|", "it's", "$(id); a  b", ""}, output), 0);
    EXPECT_EQ(output, "it's|$(id); a  b||");
    EXPECT_EQ(runProgram({"sh", "-c", "exit 3"}), 3);
    EXPECT_EQ(runProgram({"sh", "-c", "kill -9 $$"}), -1);
    EXPECT_EQ(runProgram({"no such program"}), -1);
    EXPECT_EQ(runProgram({}), -1);
}

}  // namespace
