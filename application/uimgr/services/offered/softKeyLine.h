// The labels of three soft keys as one line of text, for a screen that has no soft-key bar.
#pragma once

#include <string>

// Takes the text ids of the labels; NO_TEXT_ID leaves a place empty. On a phone with four soft keys, the first key
// belongs to the left label, the second and third to the label in the centre, and the fourth to the right one.
std::u16string ComposeVPNSoftKeyLine(int leftId, int centreId, int rightId);
