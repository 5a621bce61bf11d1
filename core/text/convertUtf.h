// Converts texts between UTF-8 (files and web), UTF-16 (texts of the display) and UTF-32 (wide strings). utf8Text.h is
// easier to use for whole strings.
//
// `source` and `target` move on behind what was converted. If a character stops the conversion, `source` points to it.
#pragma once

#include "core/text/unicodeChar.h"

enum ConversionResult {
    conversionOK = 0,
    sourceExhausted = 1,  // the source ends inside a character
    targetExhausted = 2,  // the next character does not fit
    sourceIllegal = 3
};

// Only matters for a UTF-16 source. Half of a pair ("surrogate") without the other half stops a strict conversion; a
// lenient one copies it. A first half at the very end of the source stops both.
enum ConversionFlags { strictConversion = 0, lenientConversion = 1 };

ConversionResult ConvertUTF8toUTF16(const char*& source, const char* sourceEnd, UNICODE_CHAR*& target,
                                    UNICODE_CHAR* targetEnd, ConversionFlags flags);
ConversionResult ConvertUTF8toUTF32(const char*& source, const char* sourceEnd, wchar_t*& target, wchar_t* targetEnd,
                                    ConversionFlags flags);
ConversionResult ConvertUTF16toUTF8(const UNICODE_CHAR*& source, const UNICODE_CHAR* sourceEnd, char*& target,
                                    char* targetEnd, ConversionFlags flags);
ConversionResult ConvertUTF16toUTF32(const UNICODE_CHAR*& source, const UNICODE_CHAR* sourceEnd, wchar_t*& target,
                                     wchar_t* targetEnd, ConversionFlags flags);

// Converts a single character to one unit. A character that needs two units becomes U+FFFD. An empty source gives
// conversionOK, and nothing is written.
ConversionResult ConvertUTF8CharToUTF16(const char*& source, const char* sourceEnd, UNICODE_CHAR*& target,
                                        UNICODE_CHAR* targetEnd);
