// Other programs that the phone starts, by a list of arguments and never through a shell.
#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

// The child's id, or -1 with errno. Its output and its errors go to the given descriptors, by default where the phone's
// own go. Who starts a child waits for it.
pid_t startProgram(const std::vector<std::string>& arguments, int output = -1, int errors = -1);

// Runs it to its end: its exit status; -1 when it could not be started or was ended by a signal. Once the
// calling task has been asked to end, the program has two seconds left.
int runProgram(const std::vector<std::string>& arguments);
int runProgram(const std::vector<std::string>& arguments, std::string& output);

// To the process as a whole, as if it came from outside: raise() would send it to the calling thread alone.
void signalOwnProcess(int number);
