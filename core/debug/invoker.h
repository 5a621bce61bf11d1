// Runs debug commands. A developer writes them into the phone's file "/tmp/invoke.dat" (phonePath.h), and sends SIGUSR2
// to the phone.
//
// Each line has the name of a command, up to three numbers (decimal, or hexadecimal after "0x") and the word NULL:
//
//     dbgLevelAdd 19 NULL
//
// The commands stand in a table in invoker.cpp.
#pragma once

// Runs the commands of the file, if only the phone's own user can write it. `signal` is the number of the signal, for
// the console. Do not call it in a signal handler.
void debug_invoke_from_file(int signal);
