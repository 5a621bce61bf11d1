#include "platform/console/console.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdio>
#include <string>

namespace {

constexpr int LINES = 100'000;

// Prints far more than fits into the pipe while nobody reads it. Then reads it all, and exits with 0 if every line has
// been printed or counted.
[[noreturn]] void printIntoAFullPipe() {
    std::fflush(stdout);
    int ends[2];
    if (pipe(ends) != 0 || dup2(ends[1], STDOUT_FILENO) < 0)
        _exit(1);
    startConsole();
    for (int line = 0; line < LINES; ++line)
        printLine("line %d", line);

    FILE* reader = fdopen(ends[0], "r");
    int next = 0, gaps = 0;
    for (char text[80]; next < LINES && std::fgets(text, sizeof text, reader);) {
        if (int lost; std::sscanf(text, "The console was too slow: %d", &lost) == 1) {
            next += lost;
            ++gaps;
        } else if (text != "line " + std::to_string(next++) + "\n") {
            _exit(2);
        }
    }
    _exit(next == LINES && gaps > 0 ? 0 : 3);
}

TEST(Console, KeepsNobodyWaitingAndCountsWhatItLoses) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(printIntoAFullPipe(), testing::ExitedWithCode(0), "");
}

}  // namespace
