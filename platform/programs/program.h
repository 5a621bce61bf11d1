// Starts other programs. The arguments are passed as they are, without a shell; the first is the program.
#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

// Starts the program and returns at once. Answers its process id, or -1 with errno. The caller must later call waitpid
// for it. Output and errors go to these descriptors; with -1 they go where the phone's own do.
pid_t startProgram(const std::vector<std::string>& arguments, int output = -1, int errors = -1);

// Runs the program and waits for its end. Answers its exit status; -1: it could not be started, or a signal has ended
// it. When the calling task is asked to end, the program is killed after two more seconds.
int runProgram(const std::vector<std::string>& arguments);
// `output` becomes what the program and its children write to the standard output. Waits until all have closed that.
int runProgram(const std::vector<std::string>& arguments, std::string& output);

// Sends a signal to this process, as if it came from outside. raise() would send it to the calling thread alone.
void signalOwnProcess(int number);
