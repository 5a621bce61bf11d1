// Reads and writes settings of any type as text, for "./bench get", "./bench set" and the production test. For
// UCHAR_DATA, the text is the character and not its number: "5" is 53.
#pragma once

#include <string>
#include <string_view>

#include "manager/data/dataTag.h"

std::string maskedSettingText(DATA_TAG tag);  // "*****" for any secret, even an empty one

// Returns false if the setting does not accept the value. A server list is separated by commas, and accepts any text.
// For an array, `text` is one number to append, and the result may be true even if it is invalid.
bool changeSetting(DATA_TAG tag, std::string_view text);
