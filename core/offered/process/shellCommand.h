// Runs a command in the machine's shell. Never put text from outside into it: use host().run with a list of words
// instead.
#pragma once

#include <string_view>

// Runs one command line, `prefix` and `argument` joined without a blank, and waits for its end. Its standard output is
// dropped. Returns the exit status, or -1 if the shell was not started or was killed. On a PC the line is not run, and
// the status is 0.
int run_command(std::string_view prefix, std::string_view argument);
