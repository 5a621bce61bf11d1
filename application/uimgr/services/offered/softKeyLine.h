// The labels of three soft keys as one line of text, for a screen that has no soft-key bar.
#pragma once

#include <string>

// Takes the text ids of the labels; NO_TEXT_ID leaves a place empty. The caller handles the keys: of four soft keys,
// the second and third belong to the label in the centre.
std::u16string ComposeVPNSoftKeyLine(int leftId, int centreId, int rightId);
