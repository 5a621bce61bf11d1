// Runs a command in the machine's shell. Never put text from outside into it: use host().run with a list of words
// instead.
#pragma once

#include <string_view>

// Runs one command line, `prefix` and `argument` joined without a blank, and waits for its end. The standard output of
// its last command is dropped. Returns the exit status. -1: the line has more than 4083 characters or a NUL, or the
// shell was not started or was killed. Instead of running a line, a PC answers 0.
int run_command(std::string_view prefix, std::string_view argument);
