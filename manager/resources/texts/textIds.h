// The ids of the texts that language files can translate, and their English wording.
#pragma once

#include "core/text/unicodeChar.h"

enum TextId : int {
#define PHONE_TEXT(id, symbol, english) symbol = id,
#include "manager/resources/texts/texts.def"
#undef PHONE_TEXT
};

constexpr int TEXT_ID_COUNT = 1264;  // the highest id is one less

// Both return null for an id that no text has.
const UNICODE_CHAR* englishText(int id);
const char* textSymbol(int id);  // the name of the text in language files, for example "SK_LOGIN"
