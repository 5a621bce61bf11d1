// Texts of the phone screen.
#pragma once

#include <string>

#include "application/53xx/phone/display/collapseSpaces.h"
#include "manager/graphics/display/displayLock.h"
#include "manager/graphics/display/languageTexts.h"

// Returns the text in the user's language. Empty for NO_TEXT_ID, and if the language does not have the text.
inline std::u16string textOf(int textId) {
    DisplayLock lock;
    return languageTextOrEmpty(textId);
}

inline constexpr char16_t VENDOR_NAME[] = u"Velor";  // shown where the screen has no other heading or name
