// Tells which texts a user can read on the display now. "./bench text" prints them.
#pragma once

#include <string>

// In UTF-8. Each line of the display that has a text is a line of the result, with two blanks between its texts.
std::string shownTexts();
