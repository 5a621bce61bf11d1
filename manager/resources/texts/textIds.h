// The ids of the phone's texts with their English wording, which also stands in for texts that a language file lacks.
#pragma once

#include "core/text/unicodeChar.h"

enum TextId : int {
#define PHONE_TEXT(id, symbol, english) symbol = id,
#include "manager/resources/texts/texts.def"
#undef PHONE_TEXT
};

constexpr int TEXT_ID_COUNT = 1264;  // ids run from 0 to one below

// Null for an id that is free or out of range; zero-terminated otherwise.
const UNICODE_CHAR* englishText(int id);

// The key of a text in language files, null as above.
const char* textSymbol(int id);
