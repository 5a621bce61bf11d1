// Finds other programs of the phone's software, such as the VPN's packet hook.
#pragma once

#include <string>

// The path of the program on this machine, also if it is missing there. On a PC, it is in the folder of the
// phone's own program.
std::string boardProgram(const std::string& name, const std::string& folderOnBoard = "/usr/bin/");

// Whether a program runs that was started as `name` or "/usr/bin/" + `name`. On a PC, only one from the "/usr/bin"
// below the phone's root counts (platform/files/phonePath.h).
bool boardProgramRuns(const std::string& name);
