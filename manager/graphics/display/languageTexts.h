// The texts of the language in use, as the display shows them.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/text/unicodeChar.h"
#include "manager/resources/texts/textIds.h"

constexpr int FIRST_TEXT_ID = SK_NULL + 1;
constexpr int LAST_TEXT_ID = TEXT_ID_COUNT - 1;
constexpr int NO_TEXT_ID = SK_NULL;  // accepted wherever a text id is, and shows nothing

struct LanguageTexts {
    std::vector<std::u16string> texts;  // by text id; empty: the language has no such text
    bool rightToLeft = false;
    std::u16string leftToRightSample;  // always drawn left to right: the sample of the language confirmation
};

// The owner of the language hands over a complete table; the display keeps it.
void setLanguageTexts(std::shared_ptr<const LanguageTexts> texts);

// All under the display lock, and good until it is given back.
const UNICODE_CHAR* languageText(int textId);  // null when there is none
const UNICODE_CHAR* languageTextOrEmpty(int textId);
bool languageIsRightToLeft();
const std::u16string& leftToRightSample();
