// The versions of the software in the phone's flash, such as "6_7104", which is also returned for an empty bank.
#pragma once

#include <string>

// `bank` is a SoftwareBank (platform/board/board.h). Returns an empty text if it does not exist.
std::string softwareVersionIn(int bank);
std::string backupReleaseText();  // returns the version in the unused bank, in the form "6.7104"
