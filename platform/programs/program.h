// Starts other programs, without a shell. The first argument is the program.
#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

// Starts the program, and does not block. Returns the process id, for which the caller must later call waitpid, or -1
// with errno. Redirects the standard output and errors to these descriptors; with -1, the program inherits them from
// the phone.
pid_t startProgram(const std::vector<std::string>& arguments, int output = -1, int errors = -1);

// Runs the program, and blocks until it exits. Returns its exit status, or -1 if it could not be started or was killed
// by a signal. If the calling task is told to stop, the program is killed after two more seconds.
int runProgram(const std::vector<std::string>& arguments);
// Stores in `output` what the program and its children write to the standard output. Blocks until all of them have
// closed it.
int runProgram(const std::vector<std::string>& arguments, std::string& output);

// Sends a signal to this process, as if from outside. raise() would send it only to the calling thread.
void signalOwnProcess(int number);
