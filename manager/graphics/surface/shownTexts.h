// What a user can read on the display, as "./bench text" tells it.
#pragma once

#include <string>

// In UTF-8: a line for each line of the display, its texts two blanks apart.
std::string shownTexts();
