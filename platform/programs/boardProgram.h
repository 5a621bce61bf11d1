// Finds other programs of the phone's software, such as "vpnd".
#pragma once

#include <string>

// Returns the program's path on this machine, even if the program is missing. On a PC, it is in the folder of the
// phone's own program.
std::string boardProgram(const std::string& name, const std::string& folderOnBoard = "/usr/bin/");

// Returns whether a program is running that was started as `name` or "/usr/bin/" + `name`. On a PC, it must have been
// started from "/usr/bin" below the phone's root (platform/files/phonePath.h).
bool boardProgramRuns(const std::string& name);
