// Whole texts between UTF-8 (files, web), UTF-16 (stored and displayed texts) and UTF-32 (wide strings), validated.
//
// Every conversion moves both cursors over what it converted and leaves them at the character that stopped it.
#pragma once

#include "core/text/unicodeChar.h"

enum ConversionResult {
    conversionOK = 0,
    sourceExhausted = 1,  // the source ends inside a character
    targetExhausted = 2,  // the next character does not fit
    sourceIllegal = 3
};

// Lenient conversion hands an unpaired surrogate on. UTF-8 that is not legal stops either.
enum ConversionFlags { strictConversion = 0, lenientConversion = 1 };

ConversionResult ConvertUTF8toUTF16(const char*& source, const char* sourceEnd, UNICODE_CHAR*& target,
                                    UNICODE_CHAR* targetEnd, ConversionFlags flags);
ConversionResult ConvertUTF8toUTF32(const char*& source, const char* sourceEnd, wchar_t*& target, wchar_t* targetEnd,
                                    ConversionFlags flags);
ConversionResult ConvertUTF16toUTF8(const UNICODE_CHAR*& source, const UNICODE_CHAR* sourceEnd, char*& target,
                                    char* targetEnd, ConversionFlags flags);
ConversionResult ConvertUTF16toUTF32(const UNICODE_CHAR*& source, const UNICODE_CHAR* sourceEnd, wchar_t*& target,
                                     wchar_t* targetEnd, ConversionFlags flags);

// Exactly one character into one unit. A character beyond 16 bits becomes U+FFFD.
ConversionResult ConvertUTF8CharToUTF16(const char*& source, const char* sourceEnd, UNICODE_CHAR*& target,
                                        UNICODE_CHAR* targetEnd);
