// Runs debug commands, which a developer writes to the phone's file "/tmp/invoke.dat" (phonePath.h) before sending
// SIGUSR2 to the phone.
//
// Each line has the name of a command, up to three numbers (decimal, or hexadecimal after "0x") and the word NULL:
//
//     dbgLevelAdd 19 NULL
//
// The table COMMANDS in invoker.cpp lists the commands.
#pragma once

// Runs the commands in the file, unless other users may write to it. `signal` is only printed. Do not call this from a
// signal handler.
void debug_invoke_from_file(int signal);
