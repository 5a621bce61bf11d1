// Runs the debug commands that a developer wrote into "/tmp/invoke.dat", on SIGUSR2.
//
// A line is the name of a command, up to three numbers (decimal, or hexadecimal after "0x") and the word NULL:
//
//     dbgLevelAdd 19 NULL
//
// The commands stand in a table in invoker.cpp.
#pragma once

// The file must belong to the phone's user and be writable by nobody else. Not for signal handlers.
void debug_invoke_from_file(int signal);
