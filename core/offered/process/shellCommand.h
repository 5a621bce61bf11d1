// Runs a command in the machine's shell. Never put text from outside into it: use host().run with a list of words
// instead.
#pragma once

#include <string_view>

// Runs `prefix` followed by `argument`, and drops the output. Returns the exit status. -1: it has failed, or the
// command is too long.
int run_command(std::string_view prefix, std::string_view argument);
