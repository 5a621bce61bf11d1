// Reads and writes settings of any type as texts, for "./bench get", "./bench set" and the production test. For
// UCHAR_DATA the text is a character, not a number: "5" stands for 53.
#pragma once

#include <string>
#include <string_view>

#include "manager/data/dataTag.h"

std::string shownSetting(DATA_TAG tag);  // "*****" for any secret, even an empty one

// A list of servers has commas, and takes any text. For an array, `text` is one number to add. False: the setting does
// not take this value. For an array the result may be true even then.
bool changeSetting(DATA_TAG tag, std::string_view text);
