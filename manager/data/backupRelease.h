// Which software the phone would go back to.
#pragma once

#include <string>

std::string backupReleaseText();
