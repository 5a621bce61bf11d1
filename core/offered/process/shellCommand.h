// Runs a command in the machine's shell. Never put text from outside into it: use host().run with a list of words
// instead.
#pragma once

#include <string_view>

// Runs one command line, `prefix` and `argument` joined without a blank, and waits for its end. Its standard output is
// dropped. Returns the exit status. -1: the line is too long, or the shell has not started or was killed.
int run_command(std::string_view prefix, std::string_view argument);
