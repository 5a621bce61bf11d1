// Which software the phone has on its flash.
#pragma once

#include <string>

std::string softwareVersionIn(int bank);  // a SoftwareBank (platform/board/board.h); empty: it has no software
// The version of the software in the bank that is not in use, such as "6.7104". Empty: that bank has no software.
std::string backupReleaseText();
