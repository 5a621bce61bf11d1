// The texts of the language in use, as the display shows them.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/text/unicodeChar.h"
#include "manager/resources/texts/textIds.h"

constexpr int FIRST_TEXT_ID = SK_NULL + 1;  // lower ids name languages, and show nothing
constexpr int LAST_TEXT_ID = TEXT_ID_COUNT - 1;
constexpr int NO_TEXT_ID = SK_NULL;  // may stand wherever a text id is expected, and shows nothing

struct LanguageTexts {
    // By text id, in English where the language lacks the text. An empty one shows nothing. No texts at all: English.
    std::vector<std::u16string> texts;
    bool rightToLeft = false;
    // "Are you sure?" in the language that the user is about to choose, if that runs from left to right. So does this
    // text then, whatever `rightToLeft` says. Empty: there is none.
    std::u16string leftToRightSample;
};

// Changes the texts of the display, but not their font: see CQTSurface::SelectLanguageFont. The display reads the table
// from now on, so do not change the table any more. Null brings back English. The caller repaints.
void setLanguageTexts(std::shared_ptr<const LanguageTexts> texts);

// Hold the display lock while you use what these functions point to.
const UNICODE_CHAR* languageText(int textId);  // null when the text is empty, or there is none
const UNICODE_CHAR* languageTextOrEmpty(int textId);
bool languageIsRightToLeft();
const std::u16string& leftToRightSample();
