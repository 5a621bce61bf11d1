#include "platform/programs/program.h"

#include <gtest/gtest.h>

#include "platform/files/descriptor.h"
#include "platform/programs/childProgram.h"
#include "platform/tasks/descriptorWait.h"
#include "tests/support/sleepingTask.h"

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

TEST(Program, EndsSoonAfterTheTaskThatWaitsForIt) {
    int status = 0;
    const int task = spawnUntilItWaits("runner", [&] { return status = runProgram({"sleep", "1000"}); });
    taskDelete(task);
    ASSERT_EQ(taskJoin(task, 30s), 0);
    EXPECT_EQ(status, -1);
}

TEST(ChildProgram, OutlivesTheTaskThatStartedIt) {
    EXPECT_FALSE(ChildProgram({"no such program"}).isRunning());

    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const Descriptor output(ends[0]), input(ends[1]);
    const auto speaks = [&] {
        char text[4096];
        return waitReadable(output.get(), 10s) == 1 && read(output.get(), text, sizeof text) > 0;
    };
    ChildProgram child;
    const auto start = [&] {
        child = ChildProgram({"sh", "-c", "while echo; do sleep 0.05; done"}, input.get());
        return speaks() ? 0 : -1;
    };
    ASSERT_EQ(taskJoin(taskSpawn("starter", 100, 0, 0, start), 30s), 0);
    EXPECT_TRUE(speaks() && speaks() && speaks() && child.isRunning());
}

}  // namespace
