// The texts of the language in use, as the display shows them.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/text/unicodeChar.h"
#include "manager/resources/texts/textIds.h"

constexpr int FIRST_TEXT_ID = SK_NULL + 1;
constexpr int LAST_TEXT_ID = TEXT_ID_COUNT - 1;
constexpr int NO_TEXT_ID = SK_NULL;  // may stand wherever a text id is expected, and shows nothing

struct LanguageTexts {
    std::vector<std::u16string> texts;  // by text id; an empty text shows nothing. No texts at all: English is shown
    bool rightToLeft = false;
    // This text is drawn from left to right even while the phone's language runs from right to left. The page that
    // offers another language sets it to its question in that language. Empty: there is no such text.
    std::u16string leftToRightSample;
};

// Changes the language of the display. The display reads the table from now on, so do not change the table any more.
// Null brings back English. The caller repaints.
void setLanguageTexts(std::shared_ptr<const LanguageTexts> texts);

// Call these under the display lock. What they point to may be gone once the lock is released.
const UNICODE_CHAR* languageText(int textId);  // null when the language has no such text, or an empty one
const UNICODE_CHAR* languageTextOrEmpty(int textId);
bool languageIsRightToLeft();
const std::u16string& leftToRightSample();
