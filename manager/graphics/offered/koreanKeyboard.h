// Composes Korean syllables from the letters that are typed one after the other. No panel uses it.
#pragma once

#include "core/text/unicodeChar.h"

class CKeyboardLogicKO {
public:
    static constexpr UNICODE_CHAR BACKSPACE = 8;
    static constexpr UNICODE_CHAR SPLIT = 17;

    static CKeyboardLogicKO* getInstance();
    static bool isBreakChar(UNICODE_CHAR character);  // no Korean one: nothing is composed with it

    // The key itself: nothing was composed. SPLIT: the character before the cursor becomes splitFirst(), and
    // splitSecond() comes after it. Anything else replaces the character before the cursor.
    UNICODE_CHAR processKey(UNICODE_CHAR key, const UNICODE_CHAR* text, int length);
    UNICODE_CHAR splitFirst() const { return m_splitFirst; }
    UNICODE_CHAR splitSecond() const { return m_splitSecond; }

private:
    UNICODE_CHAR m_splitFirst = 0;
    UNICODE_CHAR m_splitSecond = 0;
};
