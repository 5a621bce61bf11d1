// Finds other programs of the phone's software, such as the VPN's packet hook.
#pragma once

#include <string>

// Where the program lies on this machine. Not on a board, it lies in the same folder as the phone's own program.
std::string boardProgram(const std::string& name, const std::string& folderOnBoard = "/usr/bin/");

// Whether a program of this name runs. On a desk machine only a program from the phone's own "/usr/bin" counts, and not
// one of the machine.
bool boardProgramRuns(const std::string& name);
