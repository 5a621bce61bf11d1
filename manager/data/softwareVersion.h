// Which software the phone has on its flash.
#pragma once

#include <string>

std::string softwareVersionIn(int bank);  // a SoftwareBank (platform/board/board.h); empty: it has no software
std::string backupReleaseText();          // the version to which the phone goes back if the present one does not start
