// Composes Korean syllables from typed letters.
#pragma once

#include "core/text/unicodeChar.h"

class CKeyboardLogicKO {
public:
    static constexpr UNICODE_CHAR BACKSPACE = 8;
    static constexpr UNICODE_CHAR SPLIT = 17;  // a result of processKey

    static CKeyboardLogicKO* getInstance();
    // Returns true if the character is neither a Korean letter nor a syllable. Also true for BACKSPACE, although
    // processKey() handles it.
    static bool isBreakChar(UNICODE_CHAR character);

    // Combines a typed letter, or BACKSPACE, with the character before the cursor, which is the last one of `text`.
    // Returns one of these:
    //   `key`              nothing to combine: insert the letter, or for BACKSPACE delete the character
    //   SPLIT              replace the character with splitFirst(), and insert splitSecond() after it
    //   another character  replace the character with this one
    UNICODE_CHAR processKey(UNICODE_CHAR key, const UNICODE_CHAR* text, int length);
    UNICODE_CHAR splitFirst() const { return m_splitFirst; }
    UNICODE_CHAR splitSecond() const { return m_splitSecond; }

private:
    UNICODE_CHAR m_splitFirst = 0;
    UNICODE_CHAR m_splitSecond = 0;
};
