// The labels of three soft keys as one line of text, for a screen without a bar for them. The phone has none such.
#pragma once

#include <string>

// Text ids; NO_TEXT_ID: no key there. The first soft key is the left one, the second and third are the centre.
std::u16string ComposeVPNSoftKeyLine(int leftId, int centreId, int rightId);
