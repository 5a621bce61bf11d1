// The versions of the software on the phone's flash, such as "6_7104". An empty bank counts as "6_7104".
#pragma once

#include <string>

std::string softwareVersionIn(int bank);  // a SoftwareBank (platform/board/board.h); empty: there is no such bank
std::string backupReleaseText();          // the version in the bank that is not in use, in the form "6.7104"
