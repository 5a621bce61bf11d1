// Runs a command in the machine's shell. Never pass untrusted text: use host().run with a list of arguments instead.
#pragma once

#include <string_view>

// Runs the command line `prefix` + `argument`, joined without a space, and waits until it has ended. Discards the
// standard output of its last command. Returns the exit status, or -1 if the line has more than 4083 characters or a
// NUL, or if the shell could not be started or was killed. On a PC, returns 0 without running anything.
int run_command(std::string_view prefix, std::string_view argument);
