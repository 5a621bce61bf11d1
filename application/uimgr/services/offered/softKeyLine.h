// Composes the labels of three soft keys into one line of text, for screens without a soft-key bar.
#pragma once

#include <string>

// The parameters are the text ids of the labels, or NO_TEXT_ID for none. The caller handles the keys: of four soft
// keys, the second and third belong to the label in the centre.
std::u16string ComposeVPNSoftKeyLine(int leftId, int centreId, int rightId);
