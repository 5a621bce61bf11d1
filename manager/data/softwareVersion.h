// The versions of the software in the banks of the phone's flash.
#pragma once

#include <string>

// Returns a version such as "6_7104". `bank` is a SoftwareBank (platform/board/board.h). Returns an empty text if there
// is no such bank.
std::string softwareVersionIn(int bank);
std::string backupReleaseText();  // returns the version in the unused bank, in the form "6.7104"
