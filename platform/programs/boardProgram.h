// The programs that the board's image has beside the phone.
#pragma once

#include <string>

// The machine's path. Off the board those that are ours lie beside the phone's own program.
std::string boardProgram(const std::string& name, const std::string& folderOnBoard = "/usr/bin/");

// On a desk only one that was started from the phone's own "/usr/bin" counts: the machine's are none of its business.
bool boardProgramRuns(const std::string& name);
