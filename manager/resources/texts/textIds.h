// The ids of the texts that language files can translate, and their English wording.
#pragma once

#include "core/text/unicodeChar.h"

enum TextId : int {
#define PHONE_TEXT(id, symbol, english) symbol = id,
#include "manager/resources/texts/texts.def"
#undef PHONE_TEXT
};

constexpr int TEXT_ID_COUNT = 1264;  // ids are below this

// Both return nullptr for an unknown id.
const UNICODE_CHAR* englishText(int id);
const char* textSymbol(int id);  // the name of the text in language files, for example "SK_LOGIN"
