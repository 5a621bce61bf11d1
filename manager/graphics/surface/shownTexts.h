// The texts that a user can currently read on the display. "./bench text" prints them.
#pragma once

#include <string>

// Returns UTF-8, with a line for each line of the display that has a text, and two spaces between texts.
std::string shownTexts();
