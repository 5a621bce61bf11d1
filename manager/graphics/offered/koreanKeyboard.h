// Composes Korean syllables from the letters that the user types one after the other.
#pragma once

#include "core/text/unicodeChar.h"

class CKeyboardLogicKO {
public:
    static constexpr UNICODE_CHAR BACKSPACE = 8;
    static constexpr UNICODE_CHAR SPLIT = 17;  // a result of processKey

    static CKeyboardLogicKO* getInstance();
    // True: the character is neither a Korean letter nor a syllable. Also true for BACKSPACE, which processKey() takes.
    static bool isBreakChar(UNICODE_CHAR character);

    // Combines a typed letter, or BACKSPACE, with the character before the cursor, which is the last one of `text`. The
    // result says what to do:
    //   the key itself    there was nothing to combine: insert it; or, for BACKSPACE, delete the character
    //   SPLIT             replace the character before the cursor by splitFirst(), and insert splitSecond() after it
    //   another character replace the character before the cursor by it
    UNICODE_CHAR processKey(UNICODE_CHAR key, const UNICODE_CHAR* text, int length);
    UNICODE_CHAR splitFirst() const { return m_splitFirst; }
    UNICODE_CHAR splitSecond() const { return m_splitSecond; }

private:
    UNICODE_CHAR m_splitFirst = 0;
    UNICODE_CHAR m_splitSecond = 0;
};
