// The texts of the current language.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/text/unicodeChar.h"
#include "manager/resources/texts/textIds.h"

constexpr int FIRST_TEXT_ID = SK_NULL + 1;  // lower ids are languages, and have no text here
constexpr int LAST_TEXT_ID = TEXT_ID_COUNT - 1;
constexpr int NO_TEXT_ID = SK_NULL;  // valid wherever a text id is expected; shows nothing

struct LanguageTexts {
    // Indexed by text id, in English if the language has no translation. An empty text shows nothing. If the vector is
    // empty, all texts are English.
    std::vector<std::u16string> texts;
    bool rightToLeft = false;
    // "Are you sure?" in the language that the user is about to choose, if that language runs left to right; otherwise
    // empty. This text is laid out left to right even if `rightToLeft` is set.
    std::u16string leftToRightSample;
};

// Sets the texts of the display, but not their font: see CQTSurface::SelectLanguageFont. Do not modify the table
// afterwards. nullptr restores English. The caller repaints.
void setLanguageTexts(std::shared_ptr<const LanguageTexts> texts);

// Hold the display lock while you use a returned pointer or reference.
const UNICODE_CHAR* languageText(int textId);  // nullptr if the text is empty or the id is invalid
const UNICODE_CHAR* languageTextOrEmpty(int textId);
bool languageIsRightToLeft();
const std::u16string& leftToRightSample();
