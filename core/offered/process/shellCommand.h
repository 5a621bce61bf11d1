// A line for the shell of the machine. Whatever holds text from outside goes to host().run as a list instead.
#pragma once

#include <string_view>

// Joins the two and runs them without their output: the exit status, or -1. A line too long is refused, never cut.
int run_command(std::string_view prefix, std::string_view argument);
